/*
 * Wipes splashes around the right hand of a named student, wherever that hand is in the world of
 * the deed.
 */
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Students;
using Kobura.Game.Places;

namespace Kobura.Game.Npc;

[Deed("student wipes")]
public sealed record StudentWipes(string Who) : RoomDeed
{
    private const float WipeRadiusMetres = 1.22f;

    private const int MostSpotsPerWipe = 9;

    public override void Happen(Doer by)
    {
        // Without the right mover, the student or the hand, the splashes stay.
        if (SharedStudent.IsMovedBy(by, Who) && by.World.All<Mind>().FirstOrDefault(m => m.Object.Name == Who) is { } mind && mind.Object.Get<Skeleton>()?["RightHand"] is { } hand)
        {
            Splashes.Of(by.World).Wipe(hand.Position, WipeRadiusMetres, MostSpotsPerWipe);
        }
    }
}
