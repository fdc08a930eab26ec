using Kobura.Game.Multiplayer;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Interactions;

/// <summary>What one of two players tells the other about an <see cref="Invite"/>.</summary>
/// <param name="Other">Number of the receiver.</param>
/// <param name="Number">That of the question.</param>
/// <param name="Word">A <see cref="Reply"/>.</param>
[Deed("answer invitation", Signed = true)]
public sealed record AnswerInvitation(int Other, int Number, int Word) : RoomDeed
{
    /// <summary>What the player of this game answers. It is noted before the message is signed: until then the other one can ask for something else.</summary>
    internal Accord? About { get; init; }

    public override CallTarget To => CallTarget.Player(Other);

    public override void Happen(Doer by)
    {
        if (Invitations.Own(by.World) is { } own)
        {
            if (by.IsMe)
            {
                own.Told(About, (Reply)Word);
            }
            else if (own.IsFor(Other))
            {
                own.Take(by.Player!.Number, Number, (Reply)Word);
            }
        }
    }
}
