using System.Text.Json;

namespace Marrowgate.Client;

// The two ways to pay that a player chooses between, in builds that belong to no store.

public static class AlipayMgr
{
    /// <summary>The activity, through which all bridges call.</summary>
    public static IPlatform jo => Platform.Current;

    public static void AliPay(string orderInfo)
    {
        if (orderInfo != "")
            jo.CallOnAndroid("Alipay", orderInfo);
    }
}

public static class WechatMgr
{
    public static void WechatPay(string orderInfo)
    {
        if (orderInfo != "")
            AlipayMgr.jo.CallOnAndroid("WechatPay", orderInfo);
    }
}

/// <summary>A payment request: pairs, sorted by key.</summary>
public sealed class WechatPay
{
    readonly SortedDictionary<string, object?> m_values = new(StringComparer.Ordinal);

    public SortedDictionary<string, object?> Values => m_values;

    public void SetValue(string key, object? value) => m_values[key] = value;
    public object? GetValue(string key) => m_values.GetValueOrDefault(key);
    public bool IsSet(string key) => GetValue(key) is not null;
    public string ToJson() => JsonSerializer.Serialize(m_values);
}

/// <summary>Where the platform says that a payment begins and ends. What came of it, only the server knows.</summary>
public sealed class PayResultMgr : Component
{
    public void PayResult(string str) => CloseWaitPanel();
    public void PayOpenWaitPanel() => PanelMgr.instance.OpenPanel<WaitPanel>();

    public static void CloseWaitPanel() => WaitPanel.instance?.ClosePage();
}
