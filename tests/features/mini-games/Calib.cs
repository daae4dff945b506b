/*
 * Plays ten rounds of merge-fruit and appends a line of figures for each to a text file, asserting
 * nothing. The first four rounds drop at random, the others where Rate is highest. The file's
 * folder must exist beforehand.
 */
namespace Tavoro.Tests;

using Tavoro.Driver;
using Tavoro.Hotfix;

public sealed class Calib
{
    [Fact]
    public void Run()
    {
        using var game = Game.As(PreparedPlayer.Week);
        for (var n = 0; n < 10; n++)
        {
            game.Server.For(game.Role, p => Tavoro.Server.Inventory.Give(p, ArticleType.MergeFruitTicket, 1));
            var page = game.Play<MergeFruitBattleForm>(UIFormId.MergeFruitForm);
            var (drops, t, most) = (0, Time.Now, 0);
            while (true)
            {
                game.Until(() => page.State is MergeFruitState.Aiming or MergeFruitState.Over);
                if (page.State == MergeFruitState.Over) break;
                var held = page.ControlFruit!;
                var loose = page.Box.Fruits.AttachEntity.Where(f => f.State == FruitState.Landed).ToList();
                most = Math.Max(most, loose.Count);
                // Finds the height at which the held fruit would first touch another: with radii
                // of 50 and 50 and 60 between them sideways, sqrt(100² - 60²) = 80 above it. Low
                // places rate higher, and touching an equal fruit outweighs the rest.
                float Rate(int x) { var (f, y) = loose.Select(f => (f, d: MathF.Pow(f.Radius + held.Radius, 2) - MathF.Pow(f.Node.AnchoredPosition.X - x, 2))).Where(p => p.d > 0).Select(p => (p.f, y: p.f.Node.AnchoredPosition.Y + MathF.Sqrt(p.d))).DefaultIfEmpty((null!, -867)).MaxBy(p => p.y); return (f?.Level == held.Level ? 3000 : f?.Level == held.Level + 1 ? 500 : f?.Level < held.Level ? -400 : 0) - y; }
                game.Drop(page, n < 4 ? Stage.Dice.Next(-600, 600) : Enumerable.Range(-20, 41).Select(i => i * 28).MaxBy(Rate));
                drops++;
            }
            var s = Time.Now - t;
            game.Wait(12); game.Touch();
            File.AppendAllText("/tmp/w24/calib.txt", $"{n} drops {drops} score {page.Score} secs {s:0} most {most} {game.Tips.LastOrDefault()}\n");
        }
    }
}
