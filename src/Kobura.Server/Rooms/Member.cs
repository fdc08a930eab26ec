using System.Security.Cryptography;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;

namespace Kobura.Server.Rooms;

/// <summary>A player's place in a room. It outlives a broken connection for a while.</summary>
internal sealed class Member(int number, Visitor visitor)
{
    private readonly bool _isAdmin = visitor.IsAdmin;

    public int Number => number;

    /// <summary>A secret of this player. A new connection needs it to take over the place.</summary>
    public long Seat { get; } = BitConverter.ToInt64(RandomNumberGenerator.GetBytes(sizeof(long)));

    public long Account { get; } = visitor.Account;

    public string Name { get; set; } = visitor.Name;

    public bool IsModerator { get; } = visitor.IsModerator;

    /// <summary>The connection, or null while the player is away.</summary>
    public Visitor? Visitor { get; set; } = visitor;

    /// <summary>Accounts that the player has hidden for this visit.</summary>
    public HashSet<long> Hidden { get; set; } = [];

    /// <summary>When the room gives up the place of a player who is away, on the room's clock.</summary>
    public long KeptUntil { get; set; }

    /// <summary>Calls that the room keeps for latecomers, and whether the sender gets them again, too.</summary>
    public List<(CallRow Call, bool ForSender)> Calls { get; } = [];

    /// <summary>Bytes that the room keeps for this player in all.</summary>
    public int KeptBytes { get; set; }

    /// <summary>Weight of the things placed since <see cref="WeighedSince"/>, a time in milliseconds on the room's clock.</summary>
    public int Placed { get; set; }

    public long WeighedSince { get; set; }

    /// <summary>Pieces of documents that this player still has to get.</summary>
    public Queue<(DocumentKind Document, int Piece)> Unread { get; } = [];

    public PlayerRow Row => new(number, Account, Name, _isAdmin);
}
