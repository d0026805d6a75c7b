/*
 * Gallery scenes of the payment choice, the identity check and the phone log, whose static state
 * is filled before its component is added.
 */
namespace Marrowgate.Gallery;

/// <summary>Paying, the identity check, and the log of a phone.</summary>
sealed class PayScenes : Scenes
{
    public override IEnumerable<GalleryScene> All =>
    [
        InGame("pay-choice", () => Function.Instance.PayGifyFun(8, 1, 3)),
        InGame("identity-check", () => PanelMgr.instance.OpenPanel<AuthenticationPanel>()),
        Screen("phone-log", () =>
        {
            // Set first, so that Switch starts from the same state whatever ran before.
            DebugManager.DebugInfo = false;
            DebugManager.Switch();
            for (int line = 1; line <= 40; line++)
                DebugManager.Log(string.Concat(Enumerable.Repeat("all Weight <=0. ", line % 7 == 0 ? 12 : 1)));
            Stage.Find("Managers")!.Add<DebugManager>();
        }),
    ];
}
