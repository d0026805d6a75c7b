namespace Marrowgate.Client;

/// <summary>The first object of the scene. Here: the settings of the build that screens ask for.</summary>
public sealed partial class Root : SingleKeldFile<Root>
{
    public static Root? instance;

    /// <summary>1 Simplified Chinese, 2 Traditional Chinese, 3 English, 4 Japanese, 5 Korean.</summary>
    public int LanguageNum = 1;
    public bool IsAudit;
    public bool International;
    /// <summary>4 Google, 5 Zoq, 6 Huawei, 7 Samsung, anything else none.</summary>
    public int AndriodPay;
}
