namespace Tavoro.Hotfix;

/// <summary>An amount of gold that floats where it was picked up. Each pooled wrapper keeps its node while that lives.</summary>
public class GoldNum : IReference
{
    const float HoldSeconds = 1;

    /// <summary>The canvas units that an amount keeps for itself; the next one goes above it.</summary>
    static readonly Vector2 Room = new(220, 52);

    /// <summary>How far from the middle it may stand and still leave the buttons at the screen's sides free.</summary>
    const float Reach = 300;

    Node? node;

    /// <summary>Whether it has a node; if not, <see cref="Fill"/> comes before <see cref="Init"/>.</summary>
    public bool IsFill => node is { IsDestroyed: false };

    /// <summary>Takes a new copy of the layout Home/GoldNum.</summary>
    public GoldNum Fill(Node tf)
    {
        node = tf;
        return this;
    }

    /// <summary>Shows an amount at a point of the world for a second, and then returns to the pool.</summary>
    public void Init(string content, Vector2 startPos)
    {
        Timers.After(Scope.Application, HoldSeconds, ToDestroy);
        if (node is not { IsDestroyed: false }) return;

        node.Active = false;
        node.Position = FreePlace(node, startPos * Canvas.WorldUnit);
        node.Active = true;
        node.Find<Text>("Content/Text").Value = content;
        node.Find("Content").GetOrAdd<Animator>().Play("gold", fadeInSeconds: 0);
    }

    public void Clear() => node?.Active = false;

    static Vector2 FreePlace(Node node, Vector2 wanted)
    {
        var place = new Vector2(Math.Clamp(wanted.X, -Reach, Reach), wanted.Y);
        while (IsTaken(node.Parent!, place)) place.Y += Room.Y;
        return place;
    }

    static bool IsTaken(Node amounts, Vector2 place)
    {
        for (var i = 0; i < amounts.Children.Count; i++)
        {
            var distance = Vector2.Abs(amounts.Children[i].Position - place);
            if (amounts.Children[i].Active && distance.X < Room.X && distance.Y < Room.Y - 1) return true;
        }
        return false;
    }

    void ToDestroy() => ReferencePool.Release(this);
}

/// <summary>The same in the fight with a field boss; a class of its own, so that its nodes are pooled apart.</summary>
public sealed class GoldNumBattle : GoldNum;
