/*
 * Shows a person's line, picked by its index, as a bubble over them; the deed carries just a name
 * and a number, and the text comes from the habits of the mind found here.
 */
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Students;
using Kobura.Game.Story;

namespace Kobura.Game.Npc;

[Deed("say line")]
public sealed record SayLine(string Who, int Line) : RoomDeed
{
    public override void Happen(Doer by)
    {
        // Somebody else's deed counts only for a student they move and takes from that student's
        // limit. The unsigned comparison turns a negative Line into a huge number, so it fails
        // like an index past the end.
        if ((by.IsMe || SharedStudent.MovedBy(by).Any(s => s.Who == Who && s.RemoteLinesLimit.TryTake(by.World.Time.RealNow)))
            && by.World.All<Mind>().FirstOrDefault(m => m.Object.Name == Who) is { } mind
            && (uint)Line < (uint)mind.Habits.Lines.Count && mind.Habits.Lines[Line].Holds(DialogueManager.Instance.Lua.Scripts))
        {
            SpeechBubbles.Say(mind.Object, mind.Habits.Lines[Line].Text);
        }
    }
}
