/*
 * Reacts to the start and end of conversations in DialogueManager. At the start it hides the HUD
 * and, unless skipSequenceCameraOnce is set, turns the two people to each other, moves the player
 * back and creates a camera. At the end it undoes this and disables the triggers. The flag returns
 * to true after each conversation, so setCorectUISystem has to be called before every one that
 * should have the camera.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Story;

/// <summary>Switches between playing and talking: changes the view, and turns the two people to each other.</summary>
public sealed class DialogueSystemConversationStartEndHandler : Manager<DialogueSystemConversationStartEndHandler>
{
    private const float LateKeySeconds = 2.5f;

    private const float TurnSeconds = 0.45f;

    private const float MostStandingMetresPerSecond = 0.2f;

    private const float LeastTalkMetres = 1.15f;

    private const float StepBackSeconds = 1f;

    /// <summary>
    /// Objects with these tags have their triggers disabled after every conversation.
    /// </summary>
    private static readonly string[] TalkerTags = [AllStaticMemberVariable.Tag.RESPAWN, AllStaticMemberVariable.Tag.CAT, AllStaticMemberVariable.Tag.INFORMATION_ITEM];

    /// <summary>
    /// Holds one routine per person, so that myEndTest can stop them all.
    /// </summary>
    private readonly Dictionary<SceneObject, Routine> _turning = [];
    private ConversationCamera? _camera;
    private HudMode _previousHudMode;
    /// <summary>
    /// Starts at negative infinity, so HasJustTalked is false before the first conversation.
    /// </summary>
    private double _lastEnd = double.NegativeInfinity;

    public bool skipSequenceCameraOnce { get; private set; } = true;

    public bool HasJustTalked => World.Time.Now - _lastEnd < LateKeySeconds;

    public void setCorectUISystem(string tag) => skipSequenceCameraOnce = tag == AllStaticMemberVariable.Tag.INFORMATION_ITEM;

    protected override void OnWake()
    {
        base.OnWake();
        DialogueManager.Instance.ConversationStarted += myStartTest;
        DialogueManager.Instance.ConversationEnded += myEndTest;
    }

    /// <summary>
    /// Needs a running conversation, as Actor is null otherwise. Somebody who already turns is
    /// skipped: a second routine would replace the first in _turning, and the first could no longer
    /// be stopped.
    /// </summary>
    internal void TurnToPlayer(SceneObject who)
    {
        var player = DialogueManager.Instance.Actor!;
        if (who != player && who.Get<Animator>() is not null && !_turning.ContainsKey(who))
        {
            Turn(who, player);
        }
    }

    private void Turn(SceneObject who, SceneObject to) => _turning[who] = StartRoutine(KeepFacing(who, to));

    private void myStartTest()
    {
        if (World.Interface.Screen<MapHud>() is { } hud)
        {
            (_previousHudMode, hud.Mode) = (hud.Mode, HudMode.Hidden);
        }

        var (player, other) = (DialogueManager.Instance.Actor!, DialogueManager.Instance.Conversant!);
        if (!skipSequenceCameraOnce && player != other)
        {
            Turn(player, other);
            Turn(other, player);
            // Isn't kept in _turning, because it ends by itself after at most about a second.
            StartRoutine(StepBack(player, other));
            _camera = World.Create("SequenceCamera").Add<ConversationCamera>(c => (c.Player, c.Other) = (player, other));
        }
    }

    private void myEndTest()
    {
        if (World.Interface.Screen<MapHud>() is { } hud)
        {
            hud.Mode = _previousHudMode;
        }

        // The flag still tells how this conversation began; it may be reset only after this.
        if (!skipSequenceCameraOnce)
        {
            QuessaStatistics.Instance.postStat(DoStats.TALK);

            DialogueManager.Instance.Conversant?.Get<Needs>()?[Need.BORED] = 0;
        }

        foreach (var turning in _turning.Values)
        {
            turning.Stop();
        }

        _turning.Clear();
        _camera?.ReturnToPlayer();
        _camera = null;
        skipSequenceCameraOnce = true;
        // A trigger begins a conversation when it is enabled, so it has to be off before it can be
        // used again.
        foreach (var trigger in TalkerTags.SelectMany(World.FindAllTagged).Select(static o => o.Get<ConversationTrigger>()))
        {
            trigger?.Enabled = false;
        }

        _lastEnd = World.Time.Now;
    }

    /// <summary>
    /// Runs until stopped, or until one of the two is destroyed. Once t has reached 1 it stays
    /// there, and the person follows the other's movements directly.
    /// </summary>
    private IEnumerable<Wait> KeepFacing(SceneObject who, SceneObject to)
    {
        var from = who.Transform.Rotation;
        for (float t = 0f; who is { IsDestroyed: false } && !to.IsDestroyed; t = MathF.Min(1f, t + (World.Time.Delta / TurnSeconds)))
        {
            var way = (to.Transform.Position - who.Transform.Position) with { Y = 0f };
            // While somebody sits or walks, the turn is held at its start, so that it later begins
            // smoothly from the rotation they have then.
            if (who.Get<Sitter>()?.IsSeated == true || who.Get<NavAgent>()?.Velocity.Length() > MostStandingMetresPerSecond)
            {
                (from, t) = (who.Transform.Rotation, 0f);
            }
            else if (way.LengthSquared() > 0.01f)
            {
                // Eases in and out: t = 0.25 gives about 0.16, and 0.5 gives 0.5. Closer than 0.1
                // metres there is no useful direction, and the rotation stays.
                who.Transform.Rotation = Quaternion.Slerp(from, Angles.Look(way), t * t * (3f - (2f * t)));
            }

            yield return Wait.Frame;
        }
    }

    private IEnumerable<Wait> StepBack(SceneObject who, SceneObject from)
    {
        for (float t = 0f; t < StepBackSeconds && who is { IsDestroyed: false } && !from.IsDestroyed && who.Get<Sitter>()?.IsSeated != true; t += World.Time.Delta)
        {
            var way = (who.Transform.Position - from.Transform.Position) with { Y = 0f };
            float apart = way.Length();
            if (apart >= LeastTalkMetres)
            {
                yield break;
            }

            // Almost at the same spot the direction would be unreliable, so the person steps
            // backwards instead.
            way = apart < 0.05f ? -who.Transform.Forward : way / apart;
            // Moves at about 1.7 metres per second, so from 0.5 metres apart it takes about 0.4
            // seconds. The minimum keeps the last step from going beyond LeastTalkMetres.
            who.Transform.Position += way * MathF.Min(LeastTalkMetres - apart, World.Time.Delta * LeastTalkMetres / StepBackSeconds * 1.5f);
            yield return Wait.Frame;
        }
    }
}
