namespace Tavoro.Tests;

using Tavoro.Hotfix;

/// <summary>The steps of a tester.</summary>
static class GmSteps
{
    extension(Game game)
    {
        /// <summary>Makes the game's server another than the release server, and the player a GM there.</summary>
        public Game AsTester()
        {
            GameEntry.GmConfig.ServerUrl = "http://release.invalid/";
            game.Server.GrantGm(game.Role);
            return game;
        }

        /// <summary>Types an argument into the GM form and presses a row's button.</summary>
        public View Choose(int row, string argument = "")
        {
            var form = game.IsOpen(UIFormId.GMSystemForm) ? game.Form(UIFormId.GMSystemForm) : game.Open(UIFormId.GMSystemForm);
            form.Fill("ContentNode/InputArg", argument);
            var sameKind = GMDao.Instance.GetGMInfos().Select(info => info.Id).Where(id => id < 1000 == row < 1000).ToList();
            var (list, index) = (form[row < 1000 ? "ContentNode/Scroll View" : "ContentNode/Scroll View1"], sameKind.IndexOf(row));
            ScrollList.On(list.Node).SetPosition(index);
            list.Tap($"Viewport/Content/{index}/Button");
            return form;
        }

        /// <summary>The same, and then the send button.</summary>
        public void SendGm(int row, string argument = "") => game.Choose(row, argument).Tap("ContentNode/BtnSend");
    }

    extension(View view)
    {
        /// <summary>Puts a text into a field in place of what it holds.</summary>
        public View Fill(string path, string text)
        {
            view[path].Node.Get<InputField>()!.Value = text;
            return view;
        }

        public string Field(string path) => view[path].Node.Get<InputField>()!.Value;
    }
}
