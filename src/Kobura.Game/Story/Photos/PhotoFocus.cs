/*
 * Guides the player to photos while the phone is up: marks on things in view, a caption for the
 * one in focus and a sign towards the one that a quest wants. OnShown collects the scene's spots
 * once. OnFrame runs Search at intervals, which tests the lines of sight and leaves its results in
 * Spot, _inView and _questTarget. The frames between only project and draw these results, and
 * MissingPhotoReason reads them too, so they can be as old as the last search.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Story.Photos;

/// <summary>Marks things for the archive in the phone's view, and names the thing in focus.</summary>
[PartOf(Home.Map, Order = 1)]
[Screen("photo-focus")]
public sealed class PhotoFocus : Screen
{
    private const float MostFocusMetres = 250f;

    /// <summary>
    /// Less than the reach of the focus: a thing at a depth of 100 can be named in the caption, but
    /// gets no mark.
    /// </summary>
    private const float MostMarkMetres = 70f;

    private const float SearchSeconds = 0.15f;

    /// <summary>
    /// Holds in Search only for spots with a position of their own. Things that the scene has
    /// already may be closer.
    /// </summary>
    private const float LeastFocusMetres = 3f;

    internal const float TooCloseMetres = 4.5f;

    // Beyond this distance, the phone points only to the Wayfinder's target.
    private const float AnyTargetMetres = 25f;

    private const float ExplanationMetres = 60f;

    private const float SameFloorMetres = 2.5f;

    private const double FocusHoldSeconds = 0.6;

    private const float HintGap = 12f;

    private readonly Label _caption = new() { Name = "in-focus", Bold = true, Verbatim = true, Wrap = false, Color = Color.White };
    private readonly Icon _new = new("star-full", 20f) { Name = "new-in-archive" };
    private readonly PhotoMarks _marks = new() { Anchor = Anchor.Fill };
    private readonly SightSign _sign = new();
    private readonly Panel _captionPanel;
    private IReadOnlyList<(PhotoSpot Spot, SceneObject Thing)> _spots = [];
    private IReadOnlyList<(PhotoSpot Spot, SceneObject Thing)> _inView = [];

    /// <summary>
    /// IsFree is false only for the Wayfinder's target while something hides it or it is out of
    /// reach; the sign then follows the way instead of pointing straight at it.
    /// </summary>
    private (PhotoSpot Spot, SceneObject Thing, bool IsFree)? _questTarget;
    private float _secondsUntilSearch;
    private double _focusedAt;

    /// <summary>
    /// Once true, it stays so, and the hint that explains the stars no longer appears.
    /// </summary>
    private bool _hasArchivedPhoto;

    public PhotoFocus() => _captionPanel = new Panel
    {
        Role = Roles.Primary,

        Anchor = Anchor.Bottom,
        Padding = new Edges(16f, 6f),
        Children = { new Row { Gap = 8f, Across = Align.Center, Children = { _new, _caption } } },
    };

    public override ScreenKind Kind => ScreenKind.Hud;

    public PhotoSpot? Spot { get; private set; }

    protected override Widget Build() => new() { Children = { _marks, _sign, _captionPanel } };

    protected override void OnShown()
    {
        Root.Visible = false;
        // Spots whose object isn't in the scene at this moment are left out until the screen is
        // shown again.
        _spots = [.. PhotoSpot.All.Where(s => s.Scene == World.ActiveScene.Name).Select(s => (s, World.Find(s.ObjectName)))
            .Where(static s => s.Item2 is not null).Select(static s => (s.s, s.Item2!))];
    }

    protected override void OnFrame(float seconds)
    {
        var view = Interface.Screen<MapHud>() is { Mode: HudMode.Phone } ? UIOptions.Instance.mainCamera1 : null;
        Root.Visible = view is not null;
        // With the countdown at zero, the first frame after the phone returns searches at once,
        // before old marks could be drawn.
        if (view is null)
        {
            (Spot, _questTarget, _secondsUntilSearch) = (null, null, 0f);
            return;
        }

        _captionPanel.Margin = new Edges(0f, 0f, 0f, Interface.Screen<MapHud>()!.HintsHeight + HintGap);
        float aspect = Interface.Size.X / Interface.Size.Y;
        _secondsUntilSearch -= seconds;
        if (_secondsUntilSearch <= 0f)
        {
            _secondsUntilSearch = SearchSeconds;
            _hasArchivedPhoto = _hasArchivedPhoto || SaveGame.Instance.newJSON.jsonPossession.miyanesTakenArchivedPictures.Count > 0;
            Search(view, aspect);
        }

        // The list is from the last search, but the positions are projected in each frame, so the
        // marks stick to their things while the camera turns. A thing may have been destroyed
        // since that search.
        _marks.Show(_inView.Where(static s => !s.Thing.IsDestroyed).Select(s => (view.ToView(s.Thing.Transform.Position, aspect), s.Spot.IsTaken)));
        (_marks.HasFocus, _marks.Visible) = (Spot is not null, !IsSelfie(view));
        // The sign is needed only while the target has no mark of its own.
        _sign.Visible = _questTarget is { Thing.IsDestroyed: false } && _marks.Visible && _inView.All(s => s.Thing != _questTarget.Value.Thing);
        if (_sign.Visible)
        {
            var (spot, thing, isFree) = _questTarget!.Value;
            var way = World.First<Wayfinder>();
            // A visible target is shown directly, with the distance in a straight line. For a
            // hidden one, the sign stands at the next point of the way and tells the length that
            // remains.
            var (next, metres) = isFree || way is null ? (thing.Transform.Position, Vector3.Distance(thing.Transform.Position, view.Transform.Position))
                : (way.Next + (Vector3.UnitY * WaySign.SignHeightMetres), way.RemainingMetres);
            _sign.Show(view, next, spot.Caption, metres);
        }
    }

    /// <summary>Why the photo that a quest wants can't be taken yet; empty if there is nothing to tell.</summary>
    internal string MissingPhotoReason(Camera view)
    {
        if (_questTarget is not { Thing.IsDestroyed: false } asked || Spot is not null || IsSelfie(view))
        {
            return "";
        }

        float far = Vector3.Distance(asked.Thing.Transform.Position, view.Transform.Position);
        // The order of the cases matters. A hidden target 40 m away is "too far away", at 10 m
        // "something stands before it"; only for a visible one do the last two cases tell whether
        // to step back or to aim.
        return far > ExplanationMetres ? ""
            : !asked.IsFree && far > AnyTargetMetres ? $"No picture of \"{asked.Spot.Caption}\" yet: it is too far away"
            : !asked.IsFree ? $"No picture of \"{asked.Spot.Caption}\" yet: something stands before it"
            : far < LeastFocusMetres ? $"No picture of \"{asked.Spot.Caption}\" yet: you are too close"
            : $"No picture of \"{asked.Spot.Caption}\" yet: bring its star into the circle";
    }

    private static bool IsSelfie(Camera view) => view.Object.Get<FollowCamera>()?.View == CameraView.Selfie;

    private void Search(Camera view, float aspect)
    {
        var known = _spots.Concat(World.Live<Photogenic>().Select(static p => (((Photogenic)p).Spot, Thing: p.Object)))
            .Where(static s => !s.Thing.IsDestroyed && s.Thing.Active && s.Spot.IsThere).ToArray();
        // View positions run from 0 to 1 across the picture, with the depth in Z. IsFree comes
        // last, so that rays are cast only for things that passed the simpler tests.
        var seen = known.Select(s => (s.Spot, s.Thing, At: view.ToView(s.Thing.Transform.Position, aspect)))
            .Where(s => s.At.Z > (s.Spot.At is null ? 0f : LeastFocusMetres) && s.At is { X: > 0f and < 1f, Y: > 0f and < 1f } && IsFree(view, s.Thing)).ToArray();
        _inView = [.. seen.Where(static s => s.At.Z < MostMarkMetres).Select(static s => (s.Spot, s.Thing))];
        // Of the things within the ring, the one closest to its middle wins. If there is none, the
        // default tuple gives a null spot.
        var now = seen.Where(s => Off(s.At) < PhotoMarks.FocusRadius).OrderBy(s => Off(s.At)).FirstOrDefault().Spot;
        // A lost focus is held for a moment, so that the caption doesn't flicker when a single
        // search fails. Another spot replaces it at once.
        if (now is not null || World.Time.RealNow - _focusedAt > FocusHoldSeconds)
        {
            (Spot, _focusedAt) = (now, World.Time.RealNow);
        }

        // Takes all known things, not only the seen ones, as the target may lie outside the
        // picture.
        _questTarget = FindQuestTarget(view, known);
        var texts = TranslationManager.Instance;
        string hint = Spot is not null || IsSelfie(view) ? ""
            : _inView.Any(static s => !s.Spot.IsTaken) ? (_hasArchivedPhoto ? "" : "A new sight: bring the star into the circle")
            : _spots.Any(s => IsTooClose(view, s)) ? "A new sight is too close: go back a few steps and look round"
            : "";
        (_captionPanel.Visible, _new.Visible) = (Spot is not null || hint.Length > 0, Spot?.IsTaken != true);
        _caption.Text = Spot is not null ? $"{texts.Translate("In Focus")}: {texts.Translate(Spot.Caption)}" : texts.Translate(hint);

        // Distance from the middle in units of the interface. At 1600 by 900, a mark at X = 0.55
        // is 0.05 * 1600 = 80 away, just outside the focus radius of 78.
        float Off(Vector3 at) => new Vector2((at.X - 0.5f) * aspect, at.Y - 0.5f).Length() * Interface.Size.Y;
    }

    /// <summary>
    /// The height is tested separately: something 2 m ahead and 3 m up is only 3.6 m away, but on
    /// another floor.
    /// </summary>
    private static bool IsTooClose(Camera view, (PhotoSpot Spot, SceneObject Thing) it) =>
        it is { Spot: { IsTaken: false, IsThere: true, At: not null }, Thing: { IsDestroyed: false, Active: true } }
        && it.Thing.Transform.Position - view.Transform.Position is var way && MathF.Abs(way.Y) < SameFloorMetres && way.Length() < TooCloseMetres;

    /// <summary>
    /// The nearest visible thing of which a quest wants a photo, otherwise the hidden target of the quest's way; null if there is neither.
    /// </summary>
    private (PhotoSpot Spot, SceneObject Thing, bool IsFree)? FindQuestTarget(Camera view, (PhotoSpot Spot, SceneObject Thing)[] known)
    {
        var (next, target) = (QuestManager.Instance.NextStep, World.First<Wayfinder>()?.Target);
        bool isAnyWanted = next?.ThingPrefix == PhotoSpot.NamePrefix && PhotoArea.ScenesCountingFor(next.Target).Contains(World.ActiveScene.Name);
        // Things outside of the archive have an empty Id, so they are wanted only as the
        // Wayfinder's target.
        var wanted = known.Where(s => s.Thing == target || (isAnyWanted && s.Spot.Id.Length > 0 && !s.Spot.IsTaken))
            .Select(s => (s.Spot, s.Thing, Far: Vector3.Distance(s.Thing.Transform.Position, view.Transform.Position))).OrderBy(static s => s.Far).ToArray();
        foreach (var (spot, thing, far) in wanted)
        {
            // The list is sorted by distance, so a visible spot at 10 m wins over the target at 40
            // m. Only the target itself may be farther than AnyTargetMetres.
            if ((thing == target || far < AnyTargetMetres) && IsFree(view, thing))
            {
                return (spot, thing, true);
            }
        }

        // Nothing wanted is visible, so the target is returned as hidden. The index is -1 if the
        // target isn't among the known things.
        int led = Array.FindIndex(wanted, s => s.Thing == target);
        return led < 0 ? null : (wanted[led].Spot, wanted[led].Thing, false);
    }

    /// <summary>
    /// Things without a Photogenic component pass the middle test, as null isn't false. The ray
    /// test comes last.
    /// </summary>
    private bool IsFree(Camera view, SceneObject thing) =>
        view.Transform.Position is var eye && thing.Transform.Position is var sight && Vector3.DistanceSquared(eye, sight) < MostFocusMetres * MostFocusMetres
        && thing.Get<Photogenic>()?.ShowsTo(eye) != false && SightLine.IsFree(World, eye, sight);
}
