/*
 * Gives students near the listener short remarks in speech bubbles. OnFrame counts down, goes
 * through the students who may speak in random order, and lets the first one for whom Remark finds
 * words say them. A fallen student comes before litter, litter before a companion's line, and that
 * before the student's own lines. _quietUntil holds each speaker's pause and is also set for a
 * blamed student, who answers with an excuse a little later.
 */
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
    private const float LeastSecondsBetweenRemarks = 3f;

    private const float StudentPauseSeconds = 12f;

    private const float CompanionPauseSeconds = 45f;

    private const float PauseSpreadSeconds = 2f;

    private const float SightMetres = 6f;

    private const float ExcuseDelaySeconds = 2.6f;

    private const float HearingMetres = 12f;

    private const float OwnerToLitterMetres = 60f;

    /// <summary>
    /// Times on the World.Time.Now clock; a student without an entry counts as 0.
    /// </summary>
    private readonly Dictionary<SceneObject, double> _quietUntil = [];
    /// <summary>
    /// Running numbers that may exceed the count of lines; they are wrapped only when a line is
    /// read.
    /// </summary>
    private readonly Dictionary<SceneObject, int> _lastLines = [];
    private float _secondsUntilRemark = StudentPauseSeconds;

    protected override void OnFrame(float seconds)
    {
        _secondsUntilRemark -= seconds;
        // Without a listener or during a conversation the timer stays below zero, so the check is
        // repeated each frame until a remark is possible.
        if (_secondsUntilRemark > 0f || SpeechBubbles.Listener(World) is not { } listener || DialogueManager.Instance.IsConversationActive)
        {
            return;
        }

        // Set before the search, so a round in which nobody finds words also costs 3 to 5 seconds.
        _secondsUntilRemark = LeastSecondsBetweenRemarks + (World.Random.NextSingle() * 2f);
        foreach (var mind in World.All<Mind>().Where(m => MaySpeak(m, listener)).OrderBy(_ => World.Random.Next()))
        {
            if (Remark(mind) is { } words)
            {
                float pause = Engagements.Of(mind.Object).Does(Favours.Follows) ? CompanionPauseSeconds : StudentPauseSeconds;
                // The spread goes both ways: a pause of 12 becomes 10 to 14 seconds.
                _quietUntil[mind.Object] = World.Time.Now + pause + (((World.Random.NextSingle() * 2f) - 1f) * PauseSpreadSeconds);
                SpeechBubbles.Say(mind.Object, words);
                return;
            }
        }
    }

    private bool MaySpeak(Mind mind, SceneObject listener) =>
        mind.Nature == Nature.Student && IsWithin(mind.Object, listener, SpeechBubbles.EarshotMetres) && _quietUntil.GetValueOrDefault(mind.Object) < World.Time.Now
        && !FallingOver.IsDown(mind.Object) && !SpeechBubbles.IsSpeaking(mind.Object) && Claims.HolderOf(mind.Object) is null;

    private string? Remark(Mind mind)
    {
        bool isInClass = Lessons.CurrentPlace(mind) is not null;
        if (!isInClass && World.All<Mind>().Any(m => m != mind && FallingOver.IsDown(m.Object) && IsWithin(m.Object, mind.Object, SightMetres)))
        {
            return BarkTexts.Pick(World, "Fallen");
        }

        if (World.All<Litter>().FirstOrDefault(l => l is { IsOwnerBlamed: false, DroppedBy.Length: > 0 } && l.DroppedBy != mind.Object.Name && CanBlame(l, mind)) is { } litter)
        {
            // Marked before the words are chosen, so one piece of litter brings one reproach, even
            // when its owner is out of hearing.
            litter.IsOwnerBlamed = true;
            return Blame(mind, litter.DroppedBy);
        }

        if (Engagements.Of(mind.Object).Does(Favours.Follows))
        {
            return Temper.Of(mind.Object).LineFor("along", World);
        }

        return mind.HasTime && mind.Habits.Lines.Count > 0 && !isInClass ? NextOwnLine(mind) : null;
    }

    private string? NextOwnLine(Mind mind)
    {
        var (lines, scripts) = (mind.Habits.Lines, DialogueManager.Instance.Lua.Scripts);
        int next = _lastLines.TryGetValue(mind.Object, out int last) ? last + 1 : World.Random.Next(lines.Count);
        for (int i = 0; i < lines.Count && !lines[next % lines.Count].Holds(scripts); i++)
        {
            next++;
        }

        _lastLines[mind.Object] = next;
        var line = lines[next % lines.Count];
        return line.Holds(scripts) ? line.Text : null;
    }

    /// <summary>
    /// Either the litter is in sight, or its owner is and has not gone 60 m or more from it.
    /// </summary>
    private bool CanBlame(Litter litter, Mind mind) =>
        IsWithin(litter.Object, mind.Object, SightMetres) || (World.Find(litter.DroppedBy) is { } culprit && IsWithin(culprit, mind.Object, SightMetres) && IsWithin(culprit, litter.Object, OwnerToLitterMetres));

    private string Blame(Mind mind, string who)
    {
        if (World.Find(who) is { } culprit && IsWithin(culprit, mind.Object, HearingMetres))
        {
            mind.LookAt(culprit.Transform.Position);
            // Keeps the culprit from making a remark of their own before the excuse, which comes
            // after 2.6 seconds.
            _quietUntil[culprit] = World.Time.Now + StudentPauseSeconds;
            if (World.IsControlledHere && culprit.Get<Needs>() is not null)
            {
                Blaming.AddStrike(culprit);
            }

            StartRoutine(Excuse(culprit));
        }

        return Temper.Of(mind.Object).LineFor("blames", World, who);
    }

    private IEnumerable<Wait> Excuse(SceneObject culprit)
    {
        yield return Wait.Seconds(ExcuseDelaySeconds);
        // The culprit may have been removed during the wait.
        if (!culprit.IsDestroyed)
        {
            SpeechBubbles.Say(culprit, Temper.Of(culprit).LineFor("excuses", World));
        }
    }

    /// <summary>
    /// Compares squares, so no root is needed; a distance of exactly the reach is outside.
    /// </summary>
    private static bool IsWithin(SceneObject one, SceneObject other, float reach) => Vector3.DistanceSquared(one.Transform.Position, other.Transform.Position) < reach * reach;
}
