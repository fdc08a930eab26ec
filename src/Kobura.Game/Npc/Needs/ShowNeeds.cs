using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Students;

namespace Kobura.Game.Npc;

/// <param name="All">The students' needs one after the other, in the format of <see cref="Needs.ToBytes"/>.</param>
[Deed("show needs")]
public sealed record ShowNeeds(string[] Who, byte[] All) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (by.IsMe || All.Length != Who.Length * Needs.ByteCount)
        {
            return;
        }

        foreach (var student in SharedStudent.MovedBy(by))
        {
            if (Array.IndexOf(Who, student.Who) is >= 0 and int i)
            {
                student.Student?.Get<Needs>()?.Read(All.AsSpan(i * Needs.ByteCount, Needs.ByteCount));
            }
        }
    }
}
