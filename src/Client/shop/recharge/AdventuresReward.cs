/*
 * Keeps the status of a reward and the marks on its node in step: Status has a private setter, and
 * SetStatus changes both.
 */
namespace Marrowgate.Client;

/// <summary>What one track of the adventure pass gives at one level.</summary>
public sealed record AdventuresReward(int Level, int Type, Node Trans)
{
    public const int Free = 1, Upgraded = 2;
    public const int Claimable = 0, Claimed = 1, Locked = 2;

    public int Status { get; private set; }

    public void SetStatus(int status)
    {
        Status = status;
        Trans.Need("Show").Active = status == Claimable;
        // Two sorts of node are called Lock: the reward's own marks it as claimed, while those on
        // its items mark it as locked.
        Trans.Need("Lock").Active = status == Claimed;
        foreach (var item in Trans.Need("Prop/Content").Children)
            item.Need("Lock").Active = status == Locked;
    }
}
