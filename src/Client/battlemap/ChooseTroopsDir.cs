namespace Marrowgate.Client;

/// <summary>Points at the head of the first troop that can be given an order.</summary>
/// <param name="NoticeTrans">The hint, hidden in the screen's skin: there it says on which side of a head it stands.</param>
public sealed class ChooseTroopsDir(Node NoticeTrans)
{
    public Node? CloneNotice { get; private set; }

    public IEnumerator<Wait> ShowDir(Node? parent)
    {
        if (parent is not { Alive: true })
            yield break;
        CloneNotice = NoticeTrans.Copy(parent);
        CloneNotice.Active = true;
    }

    public void StopNowDirShow()
    {
        CloneNotice?.Destroy();
        CloneNotice = null;
    }
}
