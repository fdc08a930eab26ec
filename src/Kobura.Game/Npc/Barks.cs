using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Npc;

/// <summary>Lets students near the player remark on something now and then.</summary>
[PartOf(Home.Map)]
public sealed class Barks : Component
{
    private const float Shortest = 3f;

    private const float Pause = 12f;

    private const float OnTheWay = 45f;

    private const float PauseSpread = 2f;

    private const float InSight = 6f;

    private const float Answer = 2.6f;

    private const float Hearing = 12f;

    private const float Gossip = 60f;

    private readonly Dictionary<SceneObject, double> _quietUntil = [];
    private readonly Dictionary<SceneObject, int> _said = [];
    private float _untilNext = Pause;

    protected override void OnFrame(float seconds)
    {
        _untilNext -= seconds;
        if (_untilNext > 0f || SpeechBubbles.Listener(World) is not { } listener || DialogueManager.Instance.IsConversationActive)
        {
            return;
        }

        _untilNext = Shortest + (World.Random.NextSingle() * 2f);
        foreach (var mind in World.All<Mind>().Where(m => MaySpeak(m, listener)).OrderBy(_ => World.Random.Next()))
        {
            if (Remark(mind) is { } words)
            {
                float pause = Engagements.Of(mind.Object).Does(Favours.Follows) ? OnTheWay : Pause;
                _quietUntil[mind.Object] = World.Time.Now + pause + (((World.Random.NextSingle() * 2f) - 1f) * PauseSpread);
                SpeechBubbles.Say(mind.Object, words);
                return;
            }
        }
    }

    private bool MaySpeak(Mind mind, SceneObject listener) =>
        mind.Nature == Nature.Student && Near(mind.Object, listener, SpeechBubbles.Earshot) && _quietUntil.GetValueOrDefault(mind.Object) < World.Time.Now
        && !FallingOver.IsDown(mind.Object) && !SpeechBubbles.IsSpeaking(mind.Object) && Claims.HolderOf(mind.Object) is null;

    private string? Remark(Mind mind)
    {
        bool isInClass = Lessons.Of(mind) is not null;
        if (!isInClass && World.All<Mind>().Any(m => m != mind && FallingOver.IsDown(m.Object) && Near(m.Object, mind.Object, InSight)))
        {
            return BarkTexts.Any(World, "Fallen");
        }

        if (World.All<Litter>().FirstOrDefault(l => l is { IsBlamed: false, DroppedBy.Length: > 0 } && l.DroppedBy != mind.Object.Name && IsKnown(l, mind)) is { } litter)
        {
            litter.IsBlamed = true;
            return Blame(mind, litter.DroppedBy);
        }

        if (Engagements.Of(mind.Object).Does(Favours.Follows))
        {
            return Temper.Of(mind.Object).Say("along", World);
        }

        return mind.HasTime && mind.Habits.Lines.Count > 0 && !isInClass ? OwnLine(mind) : null;
    }

    private string? OwnLine(Mind mind)
    {
        var (lines, scripts) = (mind.Habits.Lines, DialogueManager.Instance.Lua.Scripts);
        int next = _said.TryGetValue(mind.Object, out int last) ? last + 1 : World.Random.Next(lines.Count);
        for (int i = 0; i < lines.Count && !lines[next % lines.Count].Holds(scripts); i++)
        {
            next++;
        }

        _said[mind.Object] = next;
        var line = lines[next % lines.Count];
        return line.Holds(scripts) ? line.Text : null;
    }

    private bool IsKnown(Litter litter, Mind mind) =>
        Near(litter.Object, mind.Object, InSight) || (World.Find(litter.DroppedBy) is { } culprit && Near(culprit, mind.Object, InSight) && Near(culprit, litter.Object, Gossip));

    private string Blame(Mind mind, string who)
    {
        if (World.Find(who) is { } culprit && Near(culprit, mind.Object, Hearing))
        {
            mind.LookAt(culprit.Transform.Position);
            _quietUntil[culprit] = World.Time.Now + Pause;
            if (World.IsOurs && culprit.Get<Needs>() is not null)
            {
                Blaming.Count(culprit);
            }

            StartRoutine(Excuse(culprit));
        }

        return Temper.Of(mind.Object).Say("blames", World, who);
    }

    private IEnumerable<Wait> Excuse(SceneObject culprit)
    {
        yield return Wait.Seconds(Answer);
        if (!culprit.IsDestroyed)
        {
            SpeechBubbles.Say(culprit, Temper.Of(culprit).Say("excuses", World));
        }
    }

    private static bool Near(SceneObject one, SceneObject other, float reach) => Vector3.DistanceSquared(one.Transform.Position, other.Transform.Position) < reach * reach;
}
