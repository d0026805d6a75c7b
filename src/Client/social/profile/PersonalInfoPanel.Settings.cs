/*
 * Runs the settings page of the profile: volumes, languages, three privacy switches, and the
 * buttons for changing account and quitting. OnShowing calls BindSettings before it sends
 * CSLogic_GetPersonalSetInfo, so OnSwitches is listening when the answer comes. Volumes and
 * language are read from the client's Settings, while the switches take their state from that
 * answer and send each change back as a request.
 */
using Marrowgate.Shared;

namespace Marrowgate.Client;

// Volumes, language, privacy, and the ways out of the game.
public sealed partial class PersonalInfoPanel
{
    /// <summary>
    /// The place in this array ties three things together: index 1 is the request sent by SetObj2,
    /// and its state is the second number that OnSwitches reads. Reordering it needs the same
    /// change in the skin and the message.
    /// </summary>
    static readonly string[] SwitchRequests = ["CSLogic_ShieldingChat", "CSLogic_HidePurchaseInfo", "CSLogic_ShieldingUnionInvitInfo"];

    Button ChangeLoginBtn = null!, QuitBtn = null!;

    void BindSettings()
    {
        BindVolumes();
        BindLanguages();
        foreach (var (at, request) in SwitchRequests.Index())
            SwitchOf(at).Changed += isOn => GameMgr.Ask(request, isOn ? 1 : 0);
        ChangeLoginBtn = skin.Need<Button>("SettingPage/ChangeLoginBtn");
        ChangeLoginBtn.Clicked += SwitchAccount;
        QuitBtn = skin.Need<Button>("SettingPage/QuitBtn");
        QuitBtn.Clicked += Quit;
        Listen("SCLogic_GetPersonalSetInfo", OnSwitches);
        Listen("SCSwitchAccount", OnSwitchAccount);
    }

    /// <summary>Stored as they change: the window may be closed over them.</summary>
    void BindVolumes()
    {
        var (music, sounds) = (SettingPage.Need<Slider>("Music"), SettingPage.Need<Slider>("Sounds"));
        (music.Value, sounds.Value) = (Settings.Get("BGMVolume", -1f), Settings.Get("SEVolume", 1f));
        // Added after the sliders have their stored values, so showing those cannot call the
        // handlers.
        music.Changed += MusicMgr.Instance.ChangeBGMVolume;
        music.Changed += MusicMgr.Instance.SetBGMVolume;
        sounds.Changed += MusicMgr.Instance.ChangeSEVolume;
        sounds.Changed += MusicMgr.Instance.SetSEVolume;
    }

    void BindLanguages()
    {
        var row = SettingPage.Need("Language");
        row.Active = !Root.instance.IsAudit;
        foreach (int language in AllLanguages)
        {
            // A toggle that goes off reports a change too, so only the one turned on asks.
            // Answering no puts the marks back to the language in use.
            ToggleOf(language).Changed += isOn =>
            {
                if (isOn)
                    TipssPanel.Ask("{是否立即重启游戏更换为选择的语言}", yes: () => Choose(language), no: ShowLanguage);
            };
        }
        ShowLanguage();
    }

    /// <summary>
    /// Range takes a first number and a count, so this ends at Korean only while Simplified is 1.
    /// </summary>
    static IEnumerable<int> AllLanguages => Enumerable.Range(Languages.Simplified, Languages.Korean);

    Toggle ToggleOf(int language) => SettingPage.Need<Toggle>($"Language/Toggle{language}");

    /// <summary>A map may have closed the page beneath its question.</summary>
    void ShowLanguage()
    {
        if (!Alive)
            return;
        // Set silently, or marking the current language would ask the restart question again.
        foreach (int language in AllLanguages)
            ToggleOf(language).SetSilently(language == Root.instance.LanguageNum);
    }

    void Choose(int language)
    {
        // Both the running value and the stored one are set before the game reloads.
        Root.instance.LanguageNum = language;
        Settings.Set("LanguageNum", language);
        GameMgr.Instance.ResetLoadGame();
    }

    Toggle SwitchOf(int at) => SettingPage.Need<Toggle>($"SetObj{at + 1}/Switch");

    /// <summary>They can't be used before, or this answer would set back what the player has just switched.</summary>
    void OnSwitches(ProtocolBytes message)
    {
        // GetInt moves on through the message, so each pass must read exactly one number.
        // SetSilently keeps the server's own answer from going back to it as a request.
        for (int at = 0; at < SwitchRequests.Length; at++)
        {
            SwitchOf(at).SetSilently(message.GetInt() != 0);
            SwitchOf(at).Interactable = true;
        }
    }

    /// <summary>
    /// Both buttons go dead together, so neither way out can be started while the other is under
    /// way.
    /// </summary>
    void BeginToLeave() => ChangeLoginBtn.Interactable = QuitBtn.Interactable = false;

    void SwitchAccount()
    {
        BeginToLeave();
        // The sign-outs depend on the channel: Zoq runs its own logout and then Google's, Huawei
        // only its own, and a channel not named here none.
        var channel = (PayChannel)Root.instance.AndriodPay;
        if (channel == PayChannel.Zoq)
            ZoqSdkMgr.logout();
        if (channel is PayChannel.Google or PayChannel.Zoq or PayChannel.Samsung)
            GoogleMgr.GoogleSingOut();
        if (channel == PayChannel.Huawei)
            HuaWeiMgr.HuaWeiLogout();
        GameMgr.Ask("CSLogic_ChangeID");
        AwaitReply("SCSwitchAccount", ChangeLoginBtn, QuitBtn);
    }

    void OnSwitchAccount(ProtocolBytes message)
    {
        // Any result but 0 leaves the player in the running game.
        if (message.GetInt() != 0)
            return;
        GameMgr.Instance.ResetLoadGame();
        LoginPanel.instance?.AskForAccount();
    }

    void Quit()
    {
        BeginToLeave();
        NetMgr.srvConn.Close(1);
        Stage.Current.Host.Quit();
    }
}
