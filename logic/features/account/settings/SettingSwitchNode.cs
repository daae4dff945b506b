namespace Tavoro.Hotfix;

/// <summary>The row of one switch. A tap shows at once, ahead of the server's answer.</summary>
sealed class SettingSwitchNode : ItemRender
{
    bool mIsOff;

    public SettingSwitchNode(Node node, (string Key, string Label) of) : base(node)
    {
        Key = of.Key;
        node.SetText("TextName", of.Label);
        node.OnClick("BtnSwitch", OnSwitch);
    }

    /// <summary>One of <see cref="Constant.Setting"/>.</summary>
    public string Key { get; }

    public override void Update() => ChangeState(SocialDao.Instance.GetPlayerSettingByName(Key).mValue);

    void OnSwitch()
    {
        ChangeState(!mIsOff);
        SocialDao.Instance.PushPlayerSetting(new() { mName = Key, mValue = mIsOff });
    }

    void ChangeState(bool isOff)
    {
        mIsOff = isOff;
        Node.SetActive("BtnSwitch/ImgOff", isOff);
        Node.SetActive("BtnSwitch/ImgOn", !isOff);
        Node.SetActive("BtnSwitch/ImgOnBg", !isOff);
    }
}
