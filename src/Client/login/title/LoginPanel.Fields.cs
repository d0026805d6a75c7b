namespace Marrowgate.Client;

// What the account pages have in common: fields to fill, and codes that are sent to a phone.
public sealed partial class LoginPanel
{
    /// <summary>
    /// A request with what the player typed. As long as a field is empty that has a question there is none, and the question shows.
    /// The keyboard stays in that field, or in the last one: the server may refuse what stands there.
    /// </summary>
    static ProtocolBytes? Form(Node page, string message, params ReadOnlySpan<(string Name, string? Question)> fields)
    {
        var request = new ProtocolBytes(message);
        foreach (var (name, question) in fields)
        {
            var field = page.Need<Input>(name);
            Stage.Current.Focus = field;
            string typed = field.Content;
            if (typed == "" && question is not null)
            {
                Tip(question);
                return null;
            }
            request.AddString(typed);
        }
        return request;
    }

    /// <summary>The button can't be used until the answer comes.</summary>
    void SendAndWait(ProtocolBytes request, Button button, string reply)
    {
        AwaitReply(reply, button);
        NetMgr.srvConn.Send(request);
        ExpectAnswer(() => button.Interactable);
    }

    /// <summary>One at a time: the next step of the road takes the place of the last.</summary>
    void ExpectAnswer(Func<bool> hasCome) => Run(NetMgr.srvConn.Expect(hasCome), nameof(ExpectAnswer));

    /// <summary>There is nothing to do on this screen until the server's answer opens a page.</summary>
    public void ExpectPage()
    {
        ExpectAnswer(() => ShowsPage);
        Run(TellDelay(), nameof(TellDelay));
    }

    /// <summary>On a slow line the title would look as if nothing went on.</summary>
    IEnumerator<Wait> TellDelay()
    {
        for (double since = Clock.Now; !ShowsPage && TipssPanel.instance is null;)
        {
            if (!XmlInfo.Active && Clock.Now - since > 1)
                XMLInfoDes("{正在连接服务器}", 0);
            yield return Wait.Frame;
        }
        CloseXMLInfo();
    }

    /// <summary>fault says what is wrong with a phone number, if anything is.</summary>
    void BindCode(Node page, string message, Func<string, string?> fault)
    {
        var button = page.Need<Button>("GetYZMBtn");
        button.Clicked += () =>
        {
            string phone = page.Need<Input>("InputPhone").Content;
            if (fault(phone) is { } tip)
            {
                Tip(tip);
                return;
            }
            var request = new ProtocolBytes(message);
            request.AddString(phone);
            button.Interactable = false;
            NetMgr.srvConn.Send(request);
            Run(YZMBtn_Time(button));
        };
    }

    /// <summary>The next code has to wait, whatever becomes of this one.</summary>
    IEnumerator<Wait> YZMBtn_Time(Button button)
    {
        var text = button.Node.Need<Text>("Text");
        yield return Wait.Frame;
        yield return Wait.For(Countdown.From(61, left => text.Content = $"{left - 1}s"));
        text.Content = "{发送}";
        button.Interactable = true;
    }
}
