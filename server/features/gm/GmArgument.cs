namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>What a tester has typed for a command. Whatever is asked of it refuses the command unless it is there.</summary>
readonly record struct GmArgument(string Text)
{
    const int WrongCount = 60202, BadNumber = 60203;

    /// <summary>A whole number within limits.</summary>
    public int Number(int least, int most = int.MaxValue) =>
        int.TryParse(Text, out var number) && number >= least && number <= most ? number : throw new Refusal(BadNumber);

    /// <summary>A number above 0, which may have an exponent.</summary>
    public double Amount(double most) =>
        double.TryParse(Text, out var amount) && amount >= 1 && amount <= most ? Math.Floor(amount) : throw new Refusal(BadNumber);

    /// <summary>The row of a table whose id it is.</summary>
    public TRow Row<TRow>(Player player) where TRow : HotfixDataTable =>
        player.Tables.Find<TRow>(Number(1)) ?? throw new Refusal(ErrorCode.NoSuchRow);

    /// <summary>A text that is not blank.</summary>
    public string Words() => string.IsNullOrWhiteSpace(Text) ? throw new Refusal(ErrorCode.TextEmpty) : Text;

    /// <summary>What stands before the first "|", and all behind it.</summary>
    public void Deconstruct(out GmArgument first, out GmArgument rest) =>
        (first, rest) = Text.Split('|', 2) is [var before, var behind]
            ? (new GmArgument(before), new GmArgument(behind))
            : throw new Refusal(WrongCount);
}
