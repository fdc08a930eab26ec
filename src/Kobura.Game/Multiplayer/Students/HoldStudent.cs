/*
 * Passes on a player's request to hold or let go of a student. Happen does its work only in a game
 * where the student's view IsMine, and not for that game's own player, so other games return
 * early.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Multiplayer.Students;

/// <summary>Somebody begins or ends a talk with a student, who stands still for them meanwhile.</summary>
[Deed("hold student", Reach = 6f)]
public sealed record HoldStudent(string Who, bool Holds) : RoomDeed
{
    private static readonly Engagement Attends = new("attends", Bars.None, Bars.Walking | Bars.Talking);

    public override Vector3? Where(World world) => Find(world)?.Transform.Position;

    public override void Happen(Doer by)
    {
        if (by.IsMe || by.Avatar?.Object is not { } player || Find(by.World) is not { View.IsMine: true, Student: { } student })
        {
            return;
        }

        var engagements = Engagements.Of(student);
        // Ending comes first, so a repeated request starts afresh with this player, and one
        // without Holds just ends it.
        engagements.End(Attends);
        if (Holds && engagements.Begin(Attends with { With = player }))
        {
            student.Get<ThirdPersonCharacter>()?.TurnTo(player.Transform.Position);
        }
    }

    private SharedStudent? Find(World world) => world.All<SharedStudent>().FirstOrDefault(s => s.Who == Who);
}
