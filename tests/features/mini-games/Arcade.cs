namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>The ways into the games of the game centre.</summary>
static class Arcade
{
    extension(Game game)
    {
        /// <summary>Opens a game, pays its ticket, and gives its play page.</summary>
        public TPage Play<TPage>(UIFormId id) where TPage : ActivityBase
        {
            (game.IsOpen(id) ? game.Form(id) : game.Open(id)).Tap("Content/MenuNode/EnterButton");
            var page = ((GameCenterEntryBaseForm)UiManager.Instance.GetUIFormById(id)!).BattleForm;
            game.Until(() => page.isOpen);
            return (TPage)page;
        }

        /// <summary>Presses and releases the pointer in the upper half of the screen, within the next step.</summary>
        public void Touch(float x = 540)
        {
            Input.Push(InputEvent.Down(new(x, 400)));
            Input.Push(InputEvent.Up(new(x, 400)));
            game.Step();
        }

        /// <summary>Drops the next fruit at an x of the box.</summary>
        public void Drop(MergeFruitBattleForm page, float x)
        {
            game.Until(() => page.State is MergeFruitState.Aiming or MergeFruitState.Over);
            game.Touch(Canvas.ToScreen(page.Box.Node.ToCanvas(new(x, 0))).X);
            game.Until(() => page.State != MergeFruitState.Aiming);
        }

        /// <summary>Lets a fruit appear at a place of the box, and fall.</summary>
        public void Place(FruitBox box, int level, float x, float y)
        {
            box.Spawn(level, new(x, y));
            game.Until(() => !box.Fruits.IsLoading && box.Fruits.AttachEntity[^1].State == FruitState.Held);
            box.Fruits.AttachEntity[^1].Drop();
        }
    }
}
