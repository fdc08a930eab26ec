/*
 * Shows a short effect at a student for the players in the room. Happen checks the message, finds
 * the person by name, makes the effect from the table and removes it after 3 seconds.
 */
using System.Collections.Immutable;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Students;
using Kobura.Game.Poses;
using Kobura.Stage.Saves;

namespace Kobura.Game.Npc;

[Deed("student splash")]
public sealed record StudentSplash(string Who, int Kind) : RoomDeed
{
    /// <summary>
    /// These are indexes into Kinds, so both must keep the same order.
    /// </summary>
    public const int Water = 0, Heart = 1, Hearts = 2, Stars = 3;

    private const float EffectSeconds = 3f;

    private const float HeartAboveHeadMetres = 0.36f;

    // Effects with their heights above the ground in metres.
    private static readonly ImmutableArray<(string Effect, float Height)> Kinds =
        [("getWaterSplatter", 0.9f), ("getEmoHeartSplatter", 1.4f), ("getHeartStrongSplatter", 1.4f), ("getStarSplatter", 1.4f)];

    public override void Happen(Doer by)
    {
        // As uint a negative Kind becomes huge, so one comparison rejects both ends. The doer must
        // also be the one who moves this student.
        if ((uint)Kind < (uint)Kinds.Length && SharedStudent.IsMovedBy(by, Who) && by.World.All<Mind>().FirstOrDefault(m => m.Object.Name == Who)?.Transform is { } who)
        {
            var (effect, height) = Kinds[Kind];
            var it = ResourceContainer.Instance.Make("AISplatterItem", effect, who.Point(new(0f, height, 0.2f)));
            // A single heart gets a SignAbove tied to the head, if there is one; otherwise it
            // keeps the height from the table.
            if (Kind == Heart && who.Object.Get<Skeleton>()?["Head"] is { } head)
            {
                it?.Add<SignAbove>(s => (s.Head, s.Height) = (head, HeartAboveHeadMetres));
            }

            it?.Destroy(EffectSeconds);
        }
    }
}
