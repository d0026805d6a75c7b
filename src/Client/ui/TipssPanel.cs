namespace Marrowgate.Client;

/// <summary>The yes/no dialog. A button without callbacks closes it; callbacks close it themselves.</summary>
public sealed class TipssPanel : PanelBase
{
    public static TipssPanel? instance;

    public Action<object[]>? OnClickYes, OnClickNo;
    public readonly List<int> ParamList = [];
}
