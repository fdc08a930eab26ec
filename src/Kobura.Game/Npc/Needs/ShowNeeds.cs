using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Students;

namespace Kobura.Game.Npc;

/// <summary>A game tells what the students need whom it moves. Nobody can say so of those who are moved here.</summary>
/// <param name="All">As <see cref="Needs.ToBytes"/> writes them, one student's after the other's.</param>
[Deed("show needs")]
public sealed record ShowNeeds(string[] Who, byte[] All) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (by.IsMe || All.Length != Who.Length * Needs.Length)
        {
            return;
        }

        var students = by.World.All<SharedStudent>();
        for (int i = 0; i < Who.Length; i++)
        {
            var all = students.Where(s => s.Who == Who[i]).ToArray();
            if (!all.Any(static s => s.IsMovedHere))
            {
                all.FirstOrDefault()?.Student?.Get<Needs>()?.Read(All.AsSpan(i * Needs.Length, Needs.Length));
            }
        }
    }
}
