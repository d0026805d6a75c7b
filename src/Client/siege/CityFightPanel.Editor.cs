/*
 * Editing happens directly on the open siege's `data.builds`. `BindEditor` puts an `EditorPointer`
 * on the map, whose presses reach `OperatorCheck`, and ties four input fields to setters for the
 * picked building. `Pick` chooses `editBuild` and fills the pane from it; what is then typed flows
 * back through `Field` into that same object. `ShowEdits` redraws the outlines after a change, and
 * `SaveLayout` writes the whole layout out.
 */
namespace Marrowgate.Client;

// For those who make layouts: a click with Ctrl picks a building or puts a new one there, a click with Alt removes the picked one.
public sealed partial class CityFightPanel
{
    /// <summary>Every siege opens in the editor while this setting is "true".</summary>
    public const string EditorSetting = "isEditorModel";

    CityFightBuild? editBuild;
    Node Panel = null!;
    Input TypeInputField = null!, AsInputField = null!, SizeInputField = null!, DoorInputField = null!;
    FieldItemDraw drawHandle = null!;

    sealed class EditorPointer(CityFightPanel map) : Component, IPress
    {
        public void OnPress(Pointer p) => map.OperatorCheck(p);
    }

    void BindEditor()
    {
        skin.Need("MapEditor").Active = Content.Need("BoundsDraw").Active = true;
        skin.Need("UI/LeftTop").Active = false;
        (Panel, drawHandle) = (skin.Need("MapEditor/Panel"), Content.Need<FieldItemDraw>("BoundsDraw"));
        // `Within` turns the text into a number that the enum has: what can't be read counts as 0
        // and is raised to 1, and what is too large comes down to the last value, here `Rebel`. So
        // "abc", "0" and "-3" all give 1.
        TypeInputField = Field("TypeInputField", (build, text) => build.buildType = (CityFightBuildType)Within(text, (int)CityFightBuildType.Rebel));
        AsInputField = Field("AsInputField", (build, text) => build.Ascription = (CityFightAscription)Within(text, (int)CityFightAscription.System));
        SizeInputField = Field("SizeInputField", SetSize);
        DoorInputField = Field("DoorInputField", SetDoors);
        Panel.Need<Button>("DoorBtn").Clicked += AddNativeDoors;
        Panel.Need<Button>("BackBtn").Clicked += () => Panel.Active = false;
        skin.Need<Button>("MapEditor/SaveBtn").Clicked += SaveLayout;
        MapScroll.Node.Add(new EditorPointer(this));
        ShowEdits();
        SnapshotShown();
    }

    /// <summary>
    /// The handler looks up `editBuild` at each change, not when it is bound, so one field serves
    /// whichever building is picked at that moment. While none is picked, typing changes nothing.
    /// </summary>
    Input Field(string name, Action<CityFightBuild, string> change)
    {
        var field = Panel.Need<Input>(name);
        field.Changed += text =>
        {
            if (editBuild is null)
                return;
            change(editBuild, text);
            ShowEdits();
        };
        return field;
    }

    /// <summary>Each building, and after it its gates.</summary>
    public List<IFiledItem> GetBuilds() => [.. data.builds.SelectMany(build => build.Doors.Prepend<IFiledItem>(build))];

    void ShowEdits()
    {
        drawHandle.UpdateItems(GetBuilds());
        Panel.Need<Text>("TypeText").Content = $"{editBuild?.buildType}";
        Panel.Need<Text>("AsText").Content = $"{editBuild?.Ascription}";
    }

    /// <summary>
    /// Alt is tested first, so a press with both keys held removes and doesn't pick.
    /// </summary>
    void OperatorCheck(Pointer p)
    {
        if (p.Held.HasFlag(Held.Alt))
            data.builds.RemoveAll(build => build == editBuild);
        else if (p.Held.HasFlag(Held.Control))
            Pick(CellAt(p.Position));
        ShowEdits();
    }

    /// <summary>
    /// The first building in list order that covers the cell wins. On free ground a new one is
    /// added with this cell as its `AbstractPos`, so `editBuild` is set by the time the pane opens.
    /// </summary>
    public void Pick(Vector2Int cell)
    {
        editBuild = data.builds.Find(build => build.AbsIsInIt(cell));
        if (editBuild is null)
            data.builds.Add(editBuild = new() { AbstractPos = cell });
        OpenEditorPanel();
    }

    public void OpenEditorPanel()
    {
        if (editBuild is not { } build)
            return;
        Panel.Active = true;
        TypeInputField.Content = $"{(int)build.buildType}";
        SizeInputField.Content = $"({build.ItemSize.X}, {build.ItemSize.Y})";
        AsInputField.Content = $"{(int)build.Ascription}";
        DoorInputField.Content = build.GetDoorsStr();
    }

    // ---- the pane's fields ----

    static int Within(string text, int most) => Math.Clamp(int.TryParse(text, out int number) ? number : 0, 1, most);

    /// <summary>
    /// Takes exactly two numbers, as in the "(4, 3)" that `OpenEditorPanel` writes; with any other
    /// count the size stays as it was.
    /// </summary>
    static void SetSize(CityFightBuild build, string text)
    {
        if (NumberParse.ToWholeNumbers(text) is [var width, var height])
            build.ItemSize = new(width, height);
    }

    /// <summary>
    /// The text describes all gates at once, so the old ones are cleared before the new ones are
    /// added. Text that yields null leaves them alone.
    /// </summary>
    static void SetDoors(CityFightBuild build, string text)
    {
        if (NumberParse.ToWholeNumbers(text) is not { } numbers)
            return;
        build.Doors.Clear();
        build.AddDoors(numbers);
    }

    /// <summary>A city gets a second gate, opposite the first.</summary>
    void AddNativeDoors()
    {
        if (editBuild is not { } build)
            return;
        var front = build.GetNativeDoor();
        // The second gate lies on the far side, counted in cells with both ends included. With the
        // first at (10, 5) and a size of 4 by 3, it comes to (7, 5) for `LeftUp_RightBottom`, and
        // otherwise to (10, 7).
        var ((x, y), (width, height)) = (front.DoorPos, build.ItemSize);
        build.Doors.Add(front);
        if (build.buildType == CityFightBuildType.City)
            build.Doors.Add(new(build, build.posType == CityFightBuildPosType.LeftUp_RightBottom ? new(x - width + 1, y) : new(x, y + height - 1), build.Ascription));
        DoorInputField.Content = build.GetDoorsStr();
        ShowEdits();
    }

    void SaveLayout() => LayoutFile.Save($"Map_{data.MapType}.txt", data.Write());
}
