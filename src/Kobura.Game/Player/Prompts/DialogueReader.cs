/*
 * Looks each late frame for the thing that the "Use" key would act on, shows its prompt and
 * carries out a press. A press is held in doubleTapD for a moment, so that it still counts if a
 * target turns up just after it. OnLateFrame handles the cases without a prompt and the seated
 * player itself and leaves the rest to UpdatePrompt, which asks PromptSearch for the target.
 * AreasToAvoid gives the label the parts of the window to keep clear of.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Player;

/// <summary>Shows beside the crosshair what the key "Use" does with the thing ahead, and does it.</summary>
[PartOf(Home.View)]
public sealed partial class DialogueReader : Component
{
    private const float EarlyPressSeconds = 0.25f;

    // Players often press the key once too often at the end of a talk.
    private const float TalkPauseSeconds = 1.5f;

    private const float AvoidedPeopleMetres = 8f;

    private const float LetterWidthShare = 0.6f;

    private const double ConfirmLeavingSeconds = 4d;

    private const float ReadingSeconds = 1f;

    private readonly List<Rect> _avoidedAreas = [];
    private readonly PromptSearch _search = new();

    private PromptLabel _label = null!;
    private Camera _view = null!;
    private float _secondsSincePress;
    private double _canLeaveUntil;
    /// <summary>
    /// Starts at the full pause, so the key works from the first frame instead of waiting as if a
    /// talk had just ended.
    /// </summary>
    private float _secondsSinceTalk = TalkPauseSeconds;

    /// <summary>Whether the player wants the action of the prompt.</summary>
    public bool doubleTapD { get; set; }

    public SceneObject? Target => _search.Found?.Thing;

    public SceneObject? QuestTarget => _search.QuestTarget;

    protected override void OnStart()
    {
        _view = Object.Get<Camera>()!;
        _label = World.Interface.Open<PromptLabel>();
    }

    protected override void OnLateFrame(float seconds)
    {
        // Stays at 0 during a conversation and counts up after it; presses are taken only once it
        // exceeds 1.5 s.
        _secondsSinceTalk = DialogueManager.Instance.IsConversationActive ? 0f : _secondsSinceTalk + seconds;
        if (World.Input.WasPressed("Use") && _secondsSinceTalk > TalkPauseSeconds)
        {
            doubleTapD = true;
        }

        // Measures the age of the held press; without one it goes back to 0, ready for the next.
        _secondsSincePress = doubleTapD ? _secondsSincePress + seconds : 0f;
        var player = Avatar.Own(World)?.Object;
        if (!Engagements.OwnCan(Bars.View) || player is null || World.Interface.Screen<MapHud>() is { Mode: HudMode.Phone or HudMode.Hidden } || World.First<FirstSight>() is not null)
        {
            _label.Hide();
            // Drops the press too, or it could act as soon as the prompt is allowed again.
            doubleTapD = false;
        }
        else if (Engagements.Of(player).Does(Sitter.Kind))
        {
            if (player.Get<Sitter>() is { WaitsToGetOff: true } || DialogueSystemConversationStartEndHandler.Instance.HasJustTalked)
            {
                _label.Hide();
                doubleTapD = false;
                return;
            }

            bool isLesson = World.First<JoiningLessons>() is { IsTakingPart: true };
            // Leaving a lesson takes two presses. The first only opens a span of 4 s and changes
            // the label to "Leave the lesson"; a second within it stands up. After that the label
            // is "Stand up" again and the next press counts as a first one. Outside lessons one
            // press is enough.
            bool isSure = !isLesson || World.Time.Now < _canLeaveUntil;
            _label.Show(isLesson && isSure ? "Leave the lesson" : "Stand up", "", null, others: AreasToAvoid(player, player));
            if (doubleTapD && !isSure)
            {
                doubleTapD = false;
                _canLeaveUntil = World.Time.Now + ConfirmLeavingSeconds;
            }
            else if (doubleTapD)
            {
                doubleTapD = false;
                SittingColliderLogic.Instance.deActivateSittingLogic(player);
            }
        }
        else
        {
            UpdatePrompt(player, seconds);
        }

        // Lets an unused press lapse after 0.25 s, so that it can't hit something the player comes
        // across later.
        doubleTapD &= _secondsSincePress < EarlyPressSeconds;
    }

    private void UpdatePrompt(SceneObject player, float seconds)
    {
        _search.Look(this, player, _view, seconds);
        // The target of a press is asked for separately and may differ from the thing whose prompt
        // is shown. The press is cleared before Act, so one press acts once.
        if (doubleTapD && _search.TargetOfPress(this, player) is { } meant)
        {
            doubleTapD = false;
            meant.Prompt.Act(this, meant.Thing);
            return;
        }

        if (_search.Found is not { } found)
        {
            _label.Hide();
            return;
        }

        var size = World.Interface.Size;
        bool isPerson = found.Thing.Tag is AllStaticMemberVariable.Tag.RESPAWN or AllStaticMemberVariable.Tag.PLAYER;
        // For people the label goes beside the head; without a skeleton or a head bone, the middle
        // given by the prompt has to do.
        var place = isPerson && found.Thing.Get<Skeleton>()?["Head"] is { } head ? head.Position : found.Prompt.MiddleOf(found.Thing);
        _label.Show(
            found.Prompt.Label(this, found.Thing), found.Prompt.SecondLine(found.Thing), _view.ToView(place, size.X / size.Y),
            isPerson, AreasToAvoid(found.Thing, player), found.Prompt.HasAction(found.Thing));
    }

    /// <summary>
    /// Gives areas in window units for the player, other active people within 8 m and rising texts,
    /// but not for the person meant. The list is reused: the next call clears it, so it must not be
    /// kept.
    /// </summary>
    private List<Rect> AreasToAvoid(SceneObject meant, SceneObject player)
    {
        _avoidedAreas.Clear();
        Add(player);
        foreach (string tag in (ReadOnlySpan<string>)[AllStaticMemberVariable.Tag.RESPAWN, AllStaticMemberVariable.Tag.PLAYER])
        {
            foreach (var other in World.FindAllTagged(tag))
            {
                if (other != meant && other != player && other.Active && Vector3.Distance(other.Transform.Position, player.Transform.Position) < AvoidedPeopleMetres)
                {
                    Add(other);
                }
            }
        }

        foreach (var text in World.Live<RisingText>().Select(static t => t.Object.Get<TextLabel>()!))
        {
            var half = Vector3.UnitY * (text.LetterMetres / 2f);
            // The width grows with the number of letters: 5 letters at 0.6 each make an area 3
            // times as wide as it is high.
            AddBetween(text.Transform.Position + half, text.Transform.Position - half, text.Text.Length * LetterWidthShare);
        }

        return _avoidedAreas;

        void Add(SceneObject person)
        {
            if (person.Get<Skeleton>()?["Head"] is { } head)
            {
                // Reaches from 0.2 m above the head bone down to the person's position. People
                // without a head bone are left out.
                AddBetween(head.Position + (Vector3.UnitY * 0.2f), person.Transform.Position, 0.3f);
            }
        }

        // The width is given as a share of the height.
        void AddBetween(Vector3 top, Vector3 bottom, float width)
        {
            var size = World.Interface.Size;
            // Both ends must lie in front of the camera, as a point behind it has no usable place
            // in the window.
            if (_view.ToView(top, size.X / size.Y) is { Z: > 0f } high && _view.ToView(bottom, size.X / size.Y) is { Z: > 0f } low)
            {
                // Y grows downwards, so the lower point has the larger value. In a window of 1000
                // by 1000, from 0.2 to 0.8 at X 0.5, the height is 600; a width of 0.3 gives 180,
                // and the left edge is 500 - 90 = 410.
                float height = (low.Y - high.Y) * size.Y;
                _avoidedAreas.Add(new Rect((high.X * size.X) - (height * width / 2f), high.Y * size.Y, height * width, height));
            }
        }
    }
}
