/*
 * Rewrites the limits in server messages without changing their length. WithoutLimits reads past
 * the head and hands the message to the Reader listed under its name, which walks the fields in
 * order and calls put at each limit. Since put works at the current reading position, a reader
 * must consume exactly the fields before it.
 */
using Marrowgate.Shared;

namespace Marrowgate.Tests;

// What a server with Habit.HasNoLimits says in the place of each limit.
public sealed partial class Habits
{
    const int NoLimit = -1;

    /// <summary>Reads a message from behind its head, and puts other numbers where it comes to a limit.</summary>
    delegate void Reader(ProtocolBytes message, Action<int> put);

    /// <summary>
    /// Keyed by message name. put reads the limit's int itself, so a reader goes on with the field
    /// behind it. Texts vary in length and need GetString, while fixed fields can be skipped by
    /// size.
    /// </summary>
    static readonly Dictionary<string, Reader> limits = new()
    {
        ["SCLogic_GetUserInfoBack"] = (user, put) =>
        {
            user.GetULong();
            user.GetString();
            user.Skip(sizeof(byte) + 3 * sizeof(short) + sizeof(int));
            user.GetString();
            user.Skip(2 * sizeof(int) + 7 * sizeof(long) + 6 * sizeof(int));
            put(0);
            user.GetInt();
            put(NoLimit);
            user.GetInt();
            put(0);
        },
        ["SCLogic_UpdatePlayerDate"] = (value, put) =>
        {
            // Other values carry no limit here, so the message keeps its numbers.
            if ((PlayerValue)value.GetInt() != PlayerValue.Vip)
                return;
            value.GetInt();
            put(0);
            value.GetInt();
            put(0);
            put(NoLimit);
        },
        ["SCLogic_StartTradeBack"] = (_, put) => put(NoLimit),
        ["SCLogic_GetJJCInfoBack"] = (arena, put) =>
        {
            arena.GetInt();
            put(NoLimit);
        },
        ["SCLogic_InvestigationInfoBack"] = (station, put) =>
        {
            station.Skip(4 * sizeof(int));
            put(0);
        },
        ["SCLogic_Taxation"] = (levies, put) =>
        {
            levies.Skip(3 * sizeof(int) + sizeof(long));
            levies.GetInt();
            put(0);
            levies.GetInt();
            put(NoLimit);
        },
        ["SCLogic_GetAffairsResourceInfo"] = (harvest, put) =>
        {
            for (int resource = 0; resource < 4; resource++)
            {
                harvest.Skip(2 * sizeof(int));
                // Resources 0 and 2 get 0, while 1 and 3 get NoLimit.
                put(resource % 2 == 0 ? 0 : NoLimit);
                harvest.Skip(sizeof(long) + sizeof(int));
            }
        },
        ["SCLogic_UnionSourcesMsgBack"] = (stores, put) =>
        {
            stores.Skip(5 * sizeof(long));
            for (int half = 0; half < 4 * 2; half++)
                put(NoLimit);
        },
        ["SCLogic_RoomInfoBack"] = (room, put) =>
        {
            room.Skip(3 * sizeof(int));
            for (int text = 0; text < 3; text++)
                room.GetString();
            room.GetInt();
            put(NoLimit);
        },
        ["SCLogic_GetFriendStorePropBack"] = (store, put) =>
        {
            store.Skip(sizeof(int) + sizeof(long));
            // The message gives the number of offers; with none, nothing is changed.
            for (int offers = store.GetInt(); offers > 0; offers--)
            {
                store.GetInt();
                put(NoLimit);
                put(0);
                store.GetInt();
            }
        },
        ["SCLogic_BuyFriendStorePropBack"] = (bought, put) =>
        {
            bought.GetInt();
            put(NoLimit);
        },
    };

    /// <summary>A 0 stays: what is sold out is no longer sold.</summary>
    static ProtocolBytes WithoutLimits(ProtocolBytes message, Reader readTo)
    {
        Begin(message);
        message.GetULong();
        byte[] told = message.Encode()!;
        readTo(message, number =>
        {
            // Taken before GetInt, which moves the position on by four bytes.
            int at = message.BytesRead;
            // Overwrites the same four bytes, so a 5 becomes -1 in place and later offsets still
            // fit.
            if (message.GetInt() != 0)
                BitConverter.TryWriteBytes(told.AsSpan(at), number);
        });
        // The changed bytes become a new message, since the one read from served only to find the
        // positions.
        return (ProtocolBytes)message.Decode(told, 0, told.Length);
    }
}
