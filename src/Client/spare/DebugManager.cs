using System.Numerics;

namespace Marrowgate.Client;

/// <summary>A window over the game with what <see cref="Debugger"/> has logged. It is there only in a scene that carries this.</summary>
public sealed class DebugManager : SingleKeldFile<DebugManager>
{
    /// <summary>Whether the window shows.</summary>
    public static bool DebugInfo;
    /// <summary>How often <see cref="Switch"/> has turned it on.</summary>
    public static int DebugCount;
    /// <summary>Oldest first. It fills without a window, too, and outlives a soft restart.</summary>
    public static List<string> errorInfoList { get; private set; } = [];

    Node skin = null!, window = null!, lines = null!;
    /// <summary>The list that the rows were made from, and how many of its lines have one.</summary>
    (List<string>? List, int Count) shown;

    public static void Log(string str) => errorInfoList.Add(str);

    public static void Switch()
    {
        DebugInfo = !DebugInfo;
        if (DebugInfo)
            errorInfoList = [$"{++DebugCount}"];
    }

    protected override void Started()
    {
        skin = Skins.Create("DebugManager", Stage.Find("Canvas")!)!;
        window = skin.Need("Window");
        window.Add<Handle>();
        lines = window.Need("Lines/Content");
        skin.Need<Button>("ShowBtn").Clicked += () => DebugInfo = !DebugInfo;
        skin.Need<Button>("ClearBtn").Clicked += () => errorInfoList = [];
    }

    protected override void Step()
    {
        window.Active = DebugInfo;
        if (DebugInfo)
            DebugErrorWindow();
    }

    void DebugErrorWindow()
    {
        if (shown.List != errorInfoList)
        {
            lines.DestroyRows();
            shown = (errorInfoList, 0);
        }
        for (; shown.Count < errorInfoList.Count; shown.Count++)
            lines.Need("Line").Row($"{shown.Count}").Need<Text>("").Content = errorInfoList[shown.Count];
    }

    protected override void Destroyed()
    {
        if (skin != null)
            skin.Destroy();
    }

    /// <summary>The window follows the pointer.</summary>
    sealed class Handle : Component, IDrag
    {
        Vector2 grip;

        public void OnDragStart(Pointer p) => grip = Node.Position - Node.Parent!.ToLocal(p.PressedAt);
        public void OnDrag(Pointer p) => Node.Position = grip + Node.Parent!.ToLocal(p.Position);
        public void OnDragEnd(Pointer p) { }
    }
}
