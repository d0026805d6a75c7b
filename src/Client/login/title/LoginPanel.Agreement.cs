namespace Marrowgate.Client;

// The agreement: its check box, without which nobody gets in, and its text in pages.
public sealed partial class LoginPanel
{
    const string AgreementKey = "IsAgreeUserProtocol";
    /// <summary>In Chinese characters. A letter takes less room, and a page holds so many more of them.</summary>
    const int PageLength = 400, LettersForACharacter = 2;

    Toggle UserProtpcolToggle = null!;
    string ProtocolContent = "";
    /// <summary>From 1 on.</summary>
    int NowPage;

    void BindAgreement()
    {
        UserProtpcolToggle = BottomPage.Need<Toggle>("Select");
        UserProtpcolToggle.On = Settings.Get(AgreementKey, 1) == 1;
        UserProtpcolToggle.Changed += on => Settings.Set(AgreementKey, on ? 1 : 0);
        Bind(BottomPage, "tip", OpenUserProtocolPage);
        Bind(UserProtocolPage, "CloseBtn", () => UserProtocolPage.Active = false);
    }

    bool HasAgreed()
    {
        if (!UserProtpcolToggle.On)
            Tip("{请先仔细阅读并同意用户协议}");
        return UserProtpcolToggle.On;
    }

    void OpenUserProtocolPage()
    {
        UserProtocolPage.Active = true;
        // Translated before it is cut: a page may not end inside of a key.
        if (ProtocolContent == "")
            ProtocolContent = Function.Instance.GetTramsWorld(LoadRes.Load<string>("TextFile/Protocol") ?? "");
        if (ProtocolContent == "")
            return;

        var pages = Pages(ProtocolContent);
        UserProtocolPage.Need<Button>("UpBtn").Only(() => Turn(NowPage - 1));
        UserProtocolPage.Need<Button>("DownBtn").Only(() => Turn(NowPage + 1));
        Turn(1);

        void Turn(int page)
        {
            if (page < 1 || page > pages.Count)
                return;
            NowPage = page;
            UserProtocolPage.Need<Text>("TxtRect/Mask/Content").Content = pages[page - 1];
            UserProtocolPage.Need<Scroll>("TxtRect/Mask").At = System.Numerics.Vector2.Zero;
            UserProtocolPage.Need<Text>("Pages").Content = $"{page}/{pages.Count}";
        }
    }

    static List<string> Pages(string text)
    {
        var pages = new List<string>();
        for (int from = 0, to; from < text.Length; from = to)
        {
            to = EndOfPage(text, from);
            pages.Add(text[from..to]);
        }
        return pages;
    }

    /// <summary>A page ends with a paragraph, if one ends in its second half. A word of letters isn't cut in two, unless there is nothing else on the page.</summary>
    static int EndOfPage(string text, int from)
    {
        int length = text.Count(char.IsAscii) > text.Length * 0.9 ? PageLength * LettersForACharacter : PageLength;
        int end = from + length;
        if (end >= text.Length)
            return text.Length;
        int paragraph = text.LastIndexOf("\n\n", end - 1, length / 2, StringComparison.Ordinal);
        if (paragraph >= 0)
            return paragraph + 2;
        int gap = end;
        while (gap > from && IsInWord(text, gap))
            gap--;
        return gap > from ? gap : end;
    }

    static bool IsInWord(string text, int at) =>
        char.IsLowSurrogate(text[at]) || char.IsAsciiLetterOrDigit(text[at - 1]) && char.IsAsciiLetterOrDigit(text[at]);
}
