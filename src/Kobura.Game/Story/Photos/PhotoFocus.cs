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
    private const float MostMetres = 250f;

    private const float MarksFar = 70f;

    private const float LookEvery = 0.15f;

    // From inside a gate, the gate isn't visible.
    private const float Nearest = 3f;

    internal const float TooClose = 4.5f;

    // Farther away the phone points only at the quest's own target.
    private const float Beside = 25f;

    private const float Nearby = 60f;

    private const float SameFloor = 2.5f;

    private const double Steady = 0.6;

    private const float AboveHints = 12f;

    private readonly Label _caption = new() { Name = "in-focus", Bold = true, Verbatim = true, Wrap = false, Color = Color.White };
    private readonly Icon _new = new("star-full", 20f) { Name = "new-in-archive" };
    private readonly PhotoMarks _marks = new() { Anchor = Anchor.Fill };
    private readonly SightSign _sign = new();
    private readonly Panel _told;
    private IReadOnlyList<(PhotoSpot Spot, SceneObject Thing)> _spots = [];
    private IReadOnlyList<(PhotoSpot Spot, SceneObject Thing)> _inView = [];

    private (PhotoSpot Spot, SceneObject Thing, bool IsFree)? _asked;
    private float _untilLook;
    private double _seenAt;

    private bool _knowsHow;

    public PhotoFocus() => _told = new Panel
    {
        Role = Roles.Primary,

        // The caption is above the hints for keys, because messages appear at the top.
        Anchor = Anchor.Bottom,
        Padding = new Edges(16f, 6f),
        Children = { new Row { Gap = 8f, Across = Align.Center, Children = { _new, _caption } } },
    };

    public override ScreenKind Kind => ScreenKind.Hud;

    public PhotoSpot? Spot { get; private set; }

    protected override Widget Build() => new() { Children = { _marks, _sign, _told } };

    protected override void OnShown()
    {
        Root.Visible = false;
        _spots = [.. PhotoSpot.All.Where(s => s.Scene == World.ActiveScene.Name).Select(s => (s, World.Find(s.ObjectName)))
            .Where(static s => s.Item2 is not null).Select(static s => (s.s, s.Item2!))];
    }

    protected override void OnFrame(float seconds)
    {
        var view = Interface.Screen<MapHud>() is { Mode: HudMode.Phone } ? UIOptions.Instance.mainCamera1 : null;
        Root.Visible = view is not null;
        if (view is null)
        {
            (Spot, _asked, _untilLook) = (null, null, 0f);
            return;
        }

        _told.Margin = new Edges(0f, 0f, 0f, Interface.Screen<MapHud>()!.HintsTop + AboveHints);
        float aspect = Interface.Size.X / Interface.Size.Y;
        _untilLook -= seconds;
        if (_untilLook <= 0f)
        {
            _untilLook = LookEvery;
            _knowsHow = _knowsHow || SaveGame.Instance.newJSON.jsonPossession.miyanesTakenArchivedPictures.Count > 0;
            Look(view, aspect);
        }

        _marks.Show(_inView.Where(static s => !s.Thing.IsDestroyed).Select(s => (view.ToView(s.Thing.Transform.Position, aspect), s.Spot.IsTaken)));
        (_marks.HasFocus, _marks.Visible) = (Spot is not null, !IsSelfie(view));
        _sign.Visible = _asked is { Thing.IsDestroyed: false } && _marks.Visible && _inView.All(s => s.Thing != _asked.Value.Thing);
        if (_sign.Visible)
        {
            var (spot, thing, isFree) = _asked!.Value;
            var way = World.First<Wayfinder>();
            var (next, metres) = isFree || way is null ? (thing.Transform.Position, Vector3.Distance(thing.Transform.Position, view.Transform.Position))
                : (way.Next + (Vector3.UnitY * WaySign.OverPlace), way.Metres);
            _sign.Show(view, next, spot.Caption, metres);
        }
    }

    /// <summary>Why the photo that a quest wants can't be taken yet; empty if there is nothing to tell.</summary>
    internal string Lack(Camera view)
    {
        if (_asked is not { Thing.IsDestroyed: false } asked || Spot is not null || IsSelfie(view))
        {
            return "";
        }

        float far = Vector3.Distance(asked.Thing.Transform.Position, view.Transform.Position);
        return far > Nearby ? ""
            : !asked.IsFree && far > Beside ? $"No picture of \"{asked.Spot.Caption}\" yet: it is too far away"
            : !asked.IsFree ? $"No picture of \"{asked.Spot.Caption}\" yet: something stands before it"
            : far < Nearest ? $"No picture of \"{asked.Spot.Caption}\" yet: you are too close"
            : $"No picture of \"{asked.Spot.Caption}\" yet: bring its star into the circle";
    }

    private static bool IsSelfie(Camera view) => view.Object.Get<FollowCamera>()?.View == CameraView.Selfie;

    private void Look(Camera view, float aspect)
    {
        var known = _spots.Concat(World.Live<Photogenic>().Select(static p => (((Photogenic)p).Spot, Thing: p.Object)))
            .Where(static s => !s.Thing.IsDestroyed && s.Thing.Active && s.Spot.IsThere).ToArray();
        var seen = known.Select(s => (s.Spot, s.Thing, At: view.ToView(s.Thing.Transform.Position, aspect)))
            .Where(s => s.At.Z > (s.Spot.At is null ? 0f : Nearest) && s.At is { X: > 0f and < 1f, Y: > 0f and < 1f } && IsFree(view, s.Thing)).ToArray();
        _inView = [.. seen.Where(static s => s.At.Z < MarksFar).Select(static s => (s.Spot, s.Thing))];
        var now = seen.Where(s => Off(s.At) < PhotoMarks.Reach).OrderBy(s => Off(s.At)).FirstOrDefault().Spot;
        if (now is not null || World.Time.RealNow - _seenAt > Steady)
        {
            (Spot, _seenAt) = (now, World.Time.RealNow);
        }

        _asked = Asked(view, known);
        var texts = TranslationManager.Instance;
        string hint = Spot is not null || IsSelfie(view) ? ""
            : _inView.Any(static s => !s.Spot.IsTaken) ? (_knowsHow ? "" : "A new sight: bring the star into the circle")
            : _spots.Any(s => IsTooClose(view, s)) ? "A new sight is too close: go back a few steps and look round"
            : "";
        (_told.Visible, _new.Visible) = (Spot is not null || hint.Length > 0, Spot?.IsTaken != true);
        _caption.Text = Spot is not null ? $"{texts.Say("In Focus")}: {texts.Say(Spot.Caption)}" : texts.Say(hint);

        float Off(Vector3 at) => new Vector2((at.X - 0.5f) * aspect, at.Y - 0.5f).Length() * Interface.Size.Y;
    }

    private static bool IsTooClose(Camera view, (PhotoSpot Spot, SceneObject Thing) it) =>
        it is { Spot: { IsTaken: false, IsThere: true, At: not null }, Thing: { IsDestroyed: false, Active: true } }
        && it.Thing.Transform.Position - view.Transform.Position is var way && MathF.Abs(way.Y) < SameFloor && way.Length() < TooClose;

    /// <summary>The nearest visible thing of which a quest wants a photo, otherwise the target of the quest's way.</summary>
    private (PhotoSpot Spot, SceneObject Thing, bool IsFree)? Asked(Camera view, (PhotoSpot Spot, SceneObject Thing)[] known)
    {
        var (next, target) = (QuestManager.Instance.Next, World.First<Wayfinder>()?.Target);
        bool isAnyWanted = next?.Seeks == PhotoSpot.Mark && PhotoArea.Around(next.Target).Contains(World.ActiveScene.Name);
        var wanted = known.Where(s => s.Thing == target || (isAnyWanted && s.Spot.Id.Length > 0 && !s.Spot.IsTaken))
            .Select(s => (s.Spot, s.Thing, Far: Vector3.Distance(s.Thing.Transform.Position, view.Transform.Position))).OrderBy(static s => s.Far).ToArray();
        foreach (var (spot, thing, far) in wanted)
        {
            if ((thing == target || far < Beside) && IsFree(view, thing))
            {
                return (spot, thing, true);
            }
        }

        int led = Array.FindIndex(wanted, s => s.Thing == target);
        return led < 0 ? null : (wanted[led].Spot, wanted[led].Thing, false);
    }

    private bool IsFree(Camera view, SceneObject thing) =>
        view.Transform.Position is var eye && thing.Transform.Position is var sight && Vector3.DistanceSquared(eye, sight) < MostMetres * MostMetres
        && thing.Get<Photogenic>()?.ShowsTo(eye) != false && SightLine.IsFree(World, eye, sight);
}
