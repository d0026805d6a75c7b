/*
 * Edits the layout of the small map in memory and writes it out as text on request. InitEditor
 * does nothing unless the editor setting is on; otherwise it binds the form and adds the pointer
 * that turns Ctrl clicks into Pick and Delete. Pick makes an item the current one, the form's
 * fields write straight into it, and each change to the list or an item redraws the bounds.
 */
namespace Marrowgate.Client;

/// <summary>An item of a layout of the small map.</summary>
public sealed class PFMapItem : FiledItemBase
{
    public int buildType, Num = 1, aiType;

    /// <summary>
    /// Type 3, number 1 and AI type 0 at (4, 5) with size 2 by 2 give "3_1_0_4_5_2_2_", with an
    /// underscore at the end too. The invariant culture keeps the numbers alike on every machine.
    /// </summary>
    public string Line => FormattableString.Invariant($"{buildType}_{Num}_{aiType}_{AbsPos.X}_{AbsPos.Y}_{ItemSize.X}_{ItemSize.Y}_");
}

// For those who make layouts: with Ctrl, a click picks an item or puts a new one there, and a right click removes one.
public sealed partial class PFightPanel
{
    public readonly List<PFMapItem> mapItems = [];
    /// <summary>
    /// The item that the form edits, null while the form is closed. OpenEditor and CloseEditor set
    /// it together with the form's visibility.
    /// </summary>
    PFMapItem? tempMapItem;
    Node MapEditor = null!;
    Input TypeInputField = null!, NumInputField = null!, AiTypeInputField = null!, PosInputField = null!, SizeInputField = null!;
    FieldItemDraw drawHandle = null!;

    sealed class EditorPointer(PFightPanel map) : Component, IPress, IRightPress
    {
        public void OnPress(Pointer p) => WithControl(p, map.Pick);
        public void OnRightPress(Pointer p) => WithControl(p, cell => map.Delete(map.ItemAt(cell)));

        void WithControl(Pointer p, Action<Vector2Int> edit)
        {
            if (p.Held.HasFlag(Held.Control))
                edit(map.CellAt(p.Position));
        }
    }

    void InitEditor()
    {
        if (!Settings.Get(CityFightPanel.EditorSetting, false))
            return;
        (MapEditor, drawHandle) = (skin.Need("MapEditor"), Content.Need<FieldItemDraw>("BoundsDraw"));
        drawHandle.Node.Active = true;
        TypeInputField = NumberField("TypeInputField", (item, number) => item.buildType = number);
        NumInputField = NumberField("NumInputField", (item, number) => item.Num = number);
        AiTypeInputField = NumberField("AiTypeInputField", (item, number) => item.aiType = number);
        PosInputField = PairField("PosInputField", (item, pair) => item.AbsPos = pair);
        SizeInputField = PairField("SizeInputField", (item, pair) => item.ItemSize = pair);
        MapEditor.Need<Button>("Editor/DeleteBtn").Clicked += () => Delete(tempMapItem);
        MapEditor.Need<Button>("Editor/SureBtn").Clicked += CloseEditor;
        MapEditor.Need<Button>("SaveBtn").Clicked += SaveMapItems;
        MapScroll.Node.Add(new EditorPointer(this));
    }

    PFMapItem? ItemAt(Vector2Int cell) => mapItems.Find(item => item.IsInIt(cell));
    void UpdateEditorDraw() => drawHandle.UpdateItems(mapItems);

    public void Pick(Vector2Int cell)
    {
        // When no item covers the cell, the pattern fails and item is assigned here, so the form
        // below opens on a new item of one cell.
        if (ItemAt(cell) is not { } item)
            mapItems.Add(item = new() { AbsPos = cell, ItemSize = new(1, 1) });
        UpdateEditorDraw();
        OpenEditor(item);
    }

    void Delete(PFMapItem? item)
    {
        // Null comes from a right click on an empty cell.
        if (item is null)
            return;
        mapItems.Remove(item);
        UpdateEditorDraw();
        // A form left open would go on editing an item that is no longer in the list. Removing
        // another item leaves the form as it is.
        if (item == tempMapItem)
            CloseEditor();
    }

    // ---- the form ----

    void OpenEditor(PFMapItem item)
    {
        (tempMapItem, MapEditor.Active) = (item, true);
        (TypeInputField.Content, NumInputField.Content, AiTypeInputField.Content) = ($"{item.buildType}", $"{item.Num}", $"{item.aiType}");
        (PosInputField.Content, SizeInputField.Content) = ($"({item.AbsPos.X}, {item.AbsPos.Y})", $"({item.ItemSize.X}, {item.ItemSize.Y})");
    }

    void CloseEditor() => (tempMapItem, MapEditor.Active) = (null, false);

    Input NumberField(string name, Action<PFMapItem, int> set) => Field(name, (item, text) =>
    {
        // Text that isn't a whole number, such as an emptied field, leaves the item's last value
        // in place.
        if (int.TryParse(text, out int number))
            set(item, number);
    });

    Input PairField(string name, Action<PFMapItem, Vector2Int> set) => Field(name, (item, text) =>
    {
        // Needs exactly two numbers, so a pair that is only half typed changes nothing.
        if (NumberParse.ToWholeNumbers(text) is [var x, var y])
            set(item, new(x, y));
    });

    Input Field(string name, Action<PFMapItem, string> change)
    {
        var field = MapEditor.Need<Input>("Editor/" + name);
        field.Changed += text =>
        {
            // OpenEditor sets the current item before it fills the fields, so a change raised by
            // the filling lands on the new item, not on the one before.
            if (tempMapItem is null)
                return;
            change(tempMapItem, text);
            UpdateEditorDraw();
        };
        return field;
    }

    void SaveMapItems() => LayoutFile.Save("PFMap.txt", string.Join('\n', mapItems.Select(item => item.Line)));
}
