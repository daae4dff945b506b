namespace Tavoro.Hotfix;

/// <summary>One line for each of the things that forms, pages and rows do to the nodes of their layout.</summary>
public static class NodeBindings
{
    extension(Node node)
    {
        /// <summary>Gives the button at a path its handler, and after it the click sound. Call it once for each button.</summary>
        public Button OnClick(string path, Action handler)
        {
            var button = node.Find<Button>(path);
            button.Clicked += handler;
            button.Clicked += PlayClick;
            return button;
        }

        /// <summary>Gives the toggle at a path its handler; it sounds when the player works it, not when code does.</summary>
        public Toggle OnToggle(string path, Action<bool> handler)
        {
            var toggle = node.Find<Toggle>(path);
            toggle.Changed += handler;
            toggle.Clicked += PlayClick;
            return toggle;
        }

        /// <summary>Writes the text at a path.</summary>
        public void SetText(string path, string value) => node.Find<Text>(path).Value = value;

        /// <summary>Shows a sprite in the image at a path; without a name, none.</summary>
        public void SetImage(string path, string? sprite) => UIUtils.ReplaceImageInAtlas(node.Find<Image>(path), sprite ?? "");

        /// <summary>Shows or hides the node at a path.</summary>
        public void SetActive(string path, bool active) => node.Find(path).Active = active;
    }

    extension(InputField input)
    {
        /// <summary>Makes it the field of a chat: Enter sends the line, and the next can be typed at once.</summary>
        public void OnLine(Action send)
        {
            input.Limit = ChatItemData.MaxLength;
            input.KeepsFocus = true;
            input.Submitted += _ => send();
        }

        /// <summary>Puts what was sent and refused back, ahead of what the player has typed since.</summary>
        public void TakeBack(string words) => input.Value = words + input.Value;
    }

    static void PlayClick() => SoundExtension.PlaySound(UiSound.Click);
}
