using System.Text.Json;

namespace Marrowgate.Client;

// Payment and group services of phones. A desktop has none of them, so nothing happens here.

public static class PayResultMgr
{
    /// <summary>A result has come: the waiting ring goes.</summary>
    public static void CloseWaitPanel() => WaitPanel.instance?.ClosePage();
    public static void PayOpenWaitPanel() => PanelMgr.instance.OpenPanel<WaitPanel>();
}

public static class AlipayMgr { public static void AliPay(string orderInfo) { } }
public static class WechatMgr { public static void WechatPay(string orderInfo) { } }

public static class JoinQQMgr
{
    public static void AndroidJoinQQGroup(string key) { }
    public static void IosJoinQQGroup(string groupUin, string key) { }
}

/// <summary>A payment request: pairs, sorted by key.</summary>
public sealed class WechatPay
{
    readonly SortedDictionary<string, object> m_values = new(StringComparer.Ordinal);
    public void SetValue(string key, object value) => m_values[key] = value;
    public string ToJson() => JsonSerializer.Serialize(m_values);
}
