/*
 * Asks for one union by its id, shows the answer, and leads on to its master or its members. Init
 * takes the id before OnShowing sends it, and the record is kept after drawing because the button
 * for writing to the master needs it later.
 */
namespace Marrowgate.Client;

/// <summary>One union as those outside it see it. Opened with its id.</summary>
public sealed class UnionInfoPanel : PanelBase<UnionInfoPanel>
{
    int UnionId;
    /// <summary>
    /// Null until the server has answered; a tap on the master's button before that passes null to
    /// WriteTo.
    /// </summary>
    UnionData? unionData;

    public override void Init(params object[] args)
    {
        base.Init(args);
        // The id is required: an empty argument list or a value that isn't an int throws here.
        UnionId = (int)args[0];
    }

    public override void OnShowing()
    {
        skin.Need<Button>("BackImg/BackBtn").Clicked += ClosePanel;
        skin.Need<Button>("BackImg/RightContent/Btns/UnionMasterBtn").Clicked += OnClickUnionMasterBtn;
        skin.Need<Button>("BackImg/RightContent/Btns/MebsBtn").Clicked += OnClickMebsBtn;
        Listen("SCLogic_GetOtherUnionInfoBack", OnReciveUnionInfo);
        RequestOtherUnionInfo();
    }

    void RequestOtherUnionInfo() => GameMgr.Ask("CSLogic_GetOtherUnionInfo", UnionId);

    void OnReciveUnionInfo(ProtocolBytes message)
    {
        unionData = UnionData.Read(message);
        ShowContent(unionData);
    }

    void ShowContent(UnionData union)
    {
        var left = skin.Need("BackImg/LeftContent");
        skin.Need<Text>("BackImg/RightContent/UnionPublicMsg/Mask/UnionPublicMsgText").Content = UnionView.Notice(union.unionPublicMsg);
        left.Need<Image>("UnionSign/UnionSignBody").Sprite = UnionView.Sign(union.signNum);
        left.Need<Text>("Center/UnionNameText").Content = "{联盟}: " + Text.Literal(union.unionName);
        left.Need<Text>("Center/UnionPowerText").Content = "{繁荣度}: " + Function.ConverToW(union.unionPower);
        left.Need<Text>("Bottom/UnionMasterNameText").Content = "{盟主}：" + Text.Literal(union.unionMaster.roleName);
        left.Need<Text>("Bottom/UnionManorText").Content = "{领土}: " + union.unionManorCount;
        left.Need<Text>("Bottom/UnionMebCountText").Content = "{人数}: " + union.unionMebCount;
    }

    void OnClickUnionMasterBtn() => UnionView.WriteTo(unionData?.unionMaster, this);

    void OnClickMebsBtn()
    {
        // An id of 0 leads nowhere, and the panel stays open.
        if (UnionId == 0)
            return;
        // The own union opens the full member panel with its menus, any other the plain list,
        // which needs the id. This panel closes in both cases.
        if (UnionId == Player.Instance.UnionId)
            PanelMgr.instance.OpenPanel<UnionMebPanel>();
        else
            PanelMgr.instance.OpenPanel<OtherUnionMebPanel>("", UnionId);
        Close();
    }
}
