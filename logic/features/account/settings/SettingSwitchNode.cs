namespace Tavoro.Hotfix;

/// <summary>The row of one switch. A tap shows at once, ahead of the server's answer.</summary>
sealed class SettingSwitchNode : ItemRender
{
    readonly string key;
    bool mIsOff;

    public SettingSwitchNode(Node node, (string Key, string Label) of) : base(node)
    {
        key = of.Key;
        node.SetText("TextName", of.Label);
        node.OnClick("BtnSwitch", OnSwitch);
    }

    public override void Update() => ChangeState(SocialDao.Instance.GetPlayerSettingByName(key).mValue);

    void OnSwitch()
    {
        ChangeState(!mIsOff);
        SocialDao.Instance.PushPlayerSetting(new() { mName = key, mValue = mIsOff });
    }

    void ChangeState(bool isOff)
    {
        mIsOff = isOff;
        Node.SetActive("BtnSwitch/ImgOff", isOff);
        Node.SetActive("BtnSwitch/ImgOn", !isOff);
        Node.SetActive("BtnSwitch/ImgOnBg", !isOff);
    }
}
