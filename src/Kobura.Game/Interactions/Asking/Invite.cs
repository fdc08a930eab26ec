/*
 * Carries one player's question to another and checks it on arrival. Happen ignores an unknown
 * invitation or option; otherwise the asker's side starts to wait for an answer, and the asked
 * player's side receives the question.
 */
using Kobura.Game.Multiplayer;
using Kobura.Protocol.Rooms;
using Kobura.Stage;

namespace Kobura.Game.Interactions;

/// <param name="Number">Number of the question, repeated in the answer.</param>
[Deed("invite", PauseSeconds = 1f, Signed = true)]
public sealed record Invite(int Other, string What, string Option, int Number) : RoomDeed
{
    public override CallTarget To => CallTarget.Player(Other);

    public override void Happen(Doer by)
    {
        // Without an option list Option must be empty; with one it must match a key, so "CARRY"
        // needs "BACK" or "ARMS".
        if (Doors.All<Invitation>().FirstOrDefault(i => i.Key == What) is { } what
            && (what.Options is null ? Option.Length == 0 : what.Options().Any(o => o.Key == Option))
            && Invitations.Own(by.World) is { } own)
        {
            if (by.IsMe)
            {
                own.AwaitAnswer(this, what);
            }
            else if (by.Avatar is { } asker && own.IsFor(Other))
            {
                own.ReceiveQuestion(this, what, asker);
            }
        }
    }
}
