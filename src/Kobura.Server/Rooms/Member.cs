using System.Security.Cryptography;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;

namespace Kobura.Server.Rooms;

/// <summary>A player's place in a room. It outlives a broken connection for a while.</summary>
internal sealed class Member(int number, Visitor visitor)
{
    private readonly bool _isAdmin = visitor.IsAdmin;

    public int Number => number;

    /// <summary>A secret that a new connection needs to take over the place.</summary>
    public long Seat { get; } = BitConverter.ToInt64(RandomNumberGenerator.GetBytes(sizeof(long)));

    public long Account { get; } = visitor.Account;

    public string Name { get; set; } = visitor.Name;

    public bool IsModerator { get; } = visitor.IsModerator;

    /// <summary>Null while the player's connection is lost.</summary>
    public Visitor? Visitor { get; set; } = visitor;

    public HashSet<long> HiddenAccounts { get; set; } = [];

    /// <summary>When a player who is away loses the place, in milliseconds on the room's clock.</summary>
    public long KeptUntil { get; set; }

    /// <summary>Buffered calls for latecomers, and whether their sender gets them, too.</summary>
    public List<(CallRow Call, bool ForSender)> KeptCalls { get; } = [];

    public int KeptBytes { get; set; }

    public int PlacedWeight { get; set; }

    /// <summary>Start of the period for <see cref="PlacedWeight"/>, in milliseconds on the room's clock.</summary>
    public long PlacedSince { get; set; }

    public Queue<(DocumentKind Document, int Piece)> UnsentPieces { get; } = [];

    public PlayerRow Row => new(number, Account, Name, _isAdmin);
}
