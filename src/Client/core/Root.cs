namespace Marrowgate.Client;

/// <summary>
/// The first object of the scene: creates the managers that the start needs, in order, and from then on drives the
/// connection every frame. It also carries the settings of this build.
/// </summary>
public sealed partial class Root : SingleKeldFile<Root>
{
    public static Root instance = null!;

    public bool IsTest;
    /// <summary>For the people who examine the game: always language 1, built-in tables, a login server of their own.</summary>
    public bool IsAudit;
    public bool International;
    /// <summary>4 Google, 5 Zoq, 6 Huawei, 7 Samsung, anything else none.</summary>
    public int AndriodPay;
    public string Version = "";
    /// <summary>Version of the tables that came with the program, and whether newer ones are fetched.</summary>
    public string XmlVerSion = "";
    public bool XmlHotUpdate;
    /// <summary>One of <see cref="Languages"/>.</summary>
    public int LanguageNum = Languages.Simplified;

    protected override void Created()
    {
        base.Created();
        instance = this;
        ReadSetup(Ip_address.Setup);
        DES.GetInstance().InitEncryptKey = Ip_address.Setup.InitEncryptKey;
        Data.Instance.ShieldList = Function.Instance.ReadLocalIntList("ShieldList");
        ChooseLanguage(Stage.Current.Host.Language);
        XmlVerSion = ReadProgramFile("XmlVersion.txt") ?? Ip_address.Setup.XmlVerSion;

        Node.Add<PanelMgr>();
        Node.Add<GameMgr>();
        Node.Add<LoadRes>();
        Node.Add<MusicMgr>();
        PanelMgr.instance.OpenPanel_Res<LoginPanel>();
        Node.Add<XML>();
        ReadChannelText();
    }

    /// <summary>Not before: the scene is made ready while the setup isn't known yet.</summary>
    void ReadSetup(Setup setup)
    {
        (IsTest, IsAudit, International) = (setup.IsTest, setup.IsAudit, setup.International);
        (AndriodPay, Version, XmlHotUpdate) = (setup.AndriodPay, setup.Version, setup.XmlHotUpdate);
    }

    public void ChooseLanguage(string culture)
    {
        LanguageNum = IsAudit ? Languages.Simplified : Languages.Chosen(culture);
        Faces.Language = Languages.ScriptOf(LanguageNum);
    }

    /// <summary>From a culture name. Chinese without a script counts as any other language.</summary>
    internal static int LanguageOf(string culture) => culture switch
    {
        _ when culture.StartsWith("zh-Hans") || culture is "zh-CN" or "zh-SG" => Languages.Simplified,
        _ when culture.StartsWith("zh-Hant") || culture is "zh-TW" or "zh-HK" or "zh-MO" => Languages.Traditional,
        _ when culture.StartsWith("ja") => Languages.Japanese,
        _ when culture.StartsWith("ko") => Languages.Korean,
        _ => Languages.English,
    };

    public string LoginHost => IsAudit ? Ip_address.Setup.AuditIpAddress : Ip_address.IpAddress;

    public void ConnectLoginServer()
    {
        NetMgr.srvConn.Connect(LoginHost, Ip_address.Port, 0);
        LoginPanel.instance?.ExpectPage();
    }

    /// <summary>The channel text goes with registration and login.</summary>
    void ReadChannelText() => Run(ReadText());

    static IEnumerator<Wait> ReadText()
    {
        yield return Wait.Frame;
        if (ReadProgramFile("Channel.txt") is { } text)
            Data.Instance.PackageChannelText = text;
        else
            Log.Note("渠道文本读取出错，渠道文本为空!");
    }

    static string? ReadProgramFile(string name)
    {
        try
        {
            return File.ReadAllText(Path.Combine(Stage.Current.Host.ProgramFolder, name));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
