using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Player;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Npc;

/// <summary>
/// Short remarks of students near the player on what they see: somebody who lies there, paint, litter that betrays its owner, or
/// the way that they go along with the player. One speaks at a time, and nobody twice within some seconds.
/// </summary>
[PartOf(Home.Map)]
public sealed class Barks : Component
{
    private const float Shortest = 3f;
    private const float Pause = 12f;
    private const float InSight = 6f;
    private const float Answer = 2.6f;
    private const float Hearing = 12f;

    private static readonly Lazy<TextTable> Table = new(static () => TextTable.Read("barks"));

    private readonly Dictionary<SceneObject, double> _quietUntil = [];
    private readonly HashSet<Litter> _blamed = [];
    private float _untilNext = Pause;

    protected override void OnFrame(float seconds)
    {
        _untilNext -= seconds;
        if (_untilNext > 0f || !UIOptions.Exists || UIOptions.Instance.targetPlayer is not { } player || !Engagements.OwnCan(Bars.View))
        {
            return;
        }

        _untilNext = Shortest + (World.Random.NextSingle() * 2f);
        foreach (var mind in World.All<Mind>().Where(m => MaySpeak(m, player)).OrderBy(_ => World.Random.Next()))
        {
            if (Remark(mind, player) is { } words)
            {
                _quietUntil[mind.Object] = World.Time.Now + Pause;
                SpeechBubbles.Say(mind.Object, words);
                return;
            }
        }
    }

    private bool MaySpeak(Mind mind, SceneObject player) =>
        mind.Nature == Nature.Student && Near(mind.Object, player, SpeechBubbles.Earshot) && _quietUntil.GetValueOrDefault(mind.Object) < World.Time.Now
        && !FallingOver.IsDown(mind.Object) && !SpeechBubbles.IsSpeaking(mind.Object) && Claims.HolderOf(mind.Object) is null;

    /// <summary>What somebody says to what is most striking; null if there is nothing.</summary>
    private string? Remark(Mind mind, SceneObject player)
    {
        if (World.All<Mind>().Any(m => m != mind && FallingOver.IsDown(m.Object) && Near(m.Object, mind.Object, InSight)))
        {
            return Any("Fallen");
        }

        if (World.All<Litter>().FirstOrDefault(l => l.DroppedBy.Length > 0 && l.DroppedBy != mind.Object.Name && !_blamed.Contains(l) && Near(l.Object, mind.Object, InSight)) is { } litter)
        {
            _blamed.RemoveWhere(static l => l.IsDestroyed);
            _blamed.Add(litter);
            return Blame(mind, litter.DroppedBy);
        }

        if (Engagements.Of(mind.Object).Find(Favours.Follows)?.With == player)
        {
            return Temper.Of(mind.Object).Say("along", World);
        }

        return World.FindAllTagged(AllStaticMemberVariable.Tag.AI_BLOOD).Any(p => Near(p, mind.Object, InSight)) ? Any("Paint") : null;
    }

    private string Blame(Mind mind, string who)
    {
        if (World.Find(who) is { } culprit && Near(culprit, mind.Object, Hearing))
        {
            mind.LookAt(culprit.Transform.Position);
            _quietUntil[culprit] = World.Time.Now + Pause;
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

    private string Any(string situation)
    {
        string[] all = [.. Table.Value.Blocks.First(b => b.Name == situation).All("says")];
        return all[World.Random.Next(all.Length)];
    }

    private static bool Near(SceneObject one, SceneObject other, float reach) => Vector3.DistanceSquared(one.Transform.Position, other.Transform.Position) < reach * reach;
}
