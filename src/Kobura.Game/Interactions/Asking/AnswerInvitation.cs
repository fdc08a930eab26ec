using Kobura.Game.Multiplayer;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Interactions;

/// <param name="Number">Number of the question.</param>
[Deed("answer invitation", Signed = true)]
public sealed record AnswerInvitation(int Other, int Number, int Word) : RoomDeed
{
    /// <summary>
    /// Tells the sender's game which request was answered. While the answer is sent, the other player may already ask for something else.
    /// </summary>
    internal Accord? About { get; init; }

    public override CallTarget To => CallTarget.Player(Other);

    public override void Happen(Doer by)
    {
        if (Invitations.Own(by.World) is { } own)
        {
            if (by.IsMe)
            {
                own.OnAnswerSent(About, (Reply)Word);
            }
            else if (own.IsFor(Other))
            {
                own.ReceiveReply(by.Player!.Number, Number, (Reply)Word);
            }
        }
    }
}
