/*
 * Lets the player choose a ruin, a difficulty, a name and a password, and asks the server for a
 * room with them. BindCreatePane wires the buttons, and OpenCreatePane then shows the window with
 * the list's current choice filled in. A tap on a ruin or difficulty goes through
 * UpdateCreateFBInfo, which stores the pair in CreateFBNum and CreateFBDiff and redraws what
 * depends on it. Create reads that pair back, checks the texts and sends the request.
 */
namespace Marrowgate.Client;

// The window in which a room is made.
public sealed partial class FBTeamPanel
{
    const string RuinChoices = "CreateRoom/Left/FBNumSelete/FB", DifficultyChoices = "CreateRoom/Left/LvSelete/Lv";

    public int CreateFBNum = 1, CreateFBDiff = 1;

    Node CreatePane => skin.Need("CreateRoom");

    void BindCreatePane()
    {
        Bind("Right/CreateBtn", OpenCreatePane);
        Bind("CreateRoom/NoBtn", () => CreatePane.Active = false);
        Bind("CreateRoom/CreateBtn", Create);
        // CreateFBNum is read at the tap, not here, so a new difficulty keeps the ruin chosen
        // meanwhile. The ruin buttons below do the same with CreateFBDiff.
        foreach (int difficulty in Difficulties)
            BindDifficulty(DifficultyChoices, difficulty, () => UpdateCreateFBInfo(CreateFBNum, difficulty));
        foreach (var ruin in Ruins)
        {
            skin.Need<Text>($"{RuinChoices}{ruin.LandFaceId}/Text").Content = ruin.LandFaceName;
            Bind(RuinChoices + ruin.LandFaceId, () => UpdateCreateFBInfo(ruin.LandFaceId, CreateFBDiff));
        }
    }

    void OpenCreatePane()
    {
        // Starts from the choice on the list, so what was picked here at an earlier opening is
        // dropped.
        UpdateCreateFBInfo(DefaultFBNum, DefaultDiff);
        CreatePane.Need<Input>("InputField1").Suggest(Player.Instance.PlayerName);
        CreatePane.Active = true;
    }

    void UpdateCreateFBInfo(int ruin, int difficulty)
    {
        (CreateFBNum, CreateFBDiff) = (ruin, difficulty);
        foreach (var other in Ruins)
            skin.Need($"{RuinChoices}{other.LandFaceId}/Img").Active = other.LandFaceId == ruin;
        foreach (int other in Difficulties)
            skin.Need($"{DifficultyChoices}{other}/Img").Active = other == difficulty;
        CreatePane.Need<Image>("Right/Icon").Sprite = PictureOf(ruin);
        // The price in tickets equals the difficulty: difficulty 3 shows x3.
        CreatePane.Need<Text>("Cost/Text").Content = $"x{difficulty}";
        CreatePane.Need<Text>("MaxCountText").Content = "{最大人数}:" + RoomRules.SeatsFor(difficulty);
        CreatePane.Need<Text>("NeedLvDes").Content = RoomRules.Condition(difficulty);
    }

    void Create()
    {
        var (nameField, passwordField) = (CreatePane.Need<Input>("InputField1"), CreatePane.Need<Input>("InputField2"));
        var (name, password) = (nameField.Content, passwordField.Content);
        // The name is judged first, and the password only if the name passes. whyNotName is kept
        // so that the focus can go to the field that was refused.
        var whyNotName = RoomRules.WhyNotName(name);
        if (Refuses(whyNotName ?? RoomRules.WhyNotPassword(password)))
        {
            Stage.Current.Focus = whyNotName is null ? passwordField : nameField;
            return;
        }
        // The wait for the reply is set up before the request is sent.
        AwaitReply("SCLogic_CreateFBTeamBack", CreatePane.Need<Button>("CreateBtn"));
        var request = GameMgr.Request("CSLogic_CreateFBTeam");
        request.AddInts(CreateFBNum, CreateFBDiff);
        request.AddString(name);
        request.AddString(password);
        NetMgr.srvConn.Send(request);
    }
}
