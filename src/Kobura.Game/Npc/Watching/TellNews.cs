using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Students;

namespace Kobura.Game.Npc;

/// <summary>Only the number of a text is sent, so that clients can't send their own texts.</summary>
[Deed("tell news")]
public sealed record TellNews(string Who, int What) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if ((uint)What < (uint)SchoolLog.AllTexts.Length && SchoolPeople.Find(Who) is not null
            && (by.Player == by.World.Room?.Master || SharedStudent.IsMovedBy(by, Who)))
        {
            by.World.First<SchoolLog>()?.Add(Who, SchoolLog.AllTexts[What]);
        }
    }
}
