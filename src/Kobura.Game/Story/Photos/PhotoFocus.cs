using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Story.Photos;

/// <summary>Marks in the phone's view what the archive knows, and tells what the phone looks at and whether it is new.</summary>
[PartOf(Home.Map, Order = 1)]
[Screen("photo-focus")]
public sealed class PhotoFocus : Screen
{
    private const float Far = 250f;
    private const float MarksFar = 70f;
    private const float LookEvery = 0.15f;

    /// <summary>A wall that is this much nearer than the object hides it.</summary>
    private const float Hidden = 2.5f;

    /// <summary>Whoever stands in a gate doesn't see it.</summary>
    private const float Nearest = 3f;

    /// <summary>Metres within which one would look for something in vain.</summary>
    internal const float TooClose = 4.5f;

    // Metres up or down to what is on the same floor.
    private const float SameFloor = 2.5f;

    // Seconds for which a hand may shake, or a dragon sway, before what was in focus is lost.
    private const double Steady = 0.6;

    private const float AboveHints = 12f;

    private readonly Label _caption = new() { Name = "in-focus", Bold = true, Verbatim = true, Wrap = false, Color = Color.White };
    private readonly Icon _new = new("star-full", 20f) { Name = "new-in-archive" };
    private readonly PhotoMarks _marks = new() { Anchor = Anchor.Fill };
    private readonly Panel _told;
    private IReadOnlyList<(PhotoSpot Spot, SceneObject Thing)> _spots = [];
    private IReadOnlyList<(PhotoSpot Spot, SceneObject Thing)> _inView = [];
    private float _untilLook;
    private double _seenAt;

    // Who has a picture in the archive knows what stars are for.
    private bool _knowsHow;

    public PhotoFocus() => _told = new Panel
    {
        Role = Roles.Primary,

        // Messages come at the top, keys stand below it.
        Anchor = Anchor.Bottom,
        Padding = new Edges(16f, 6f),
        Children = { new Row { Gap = 8f, Across = Align.Center, Children = { _new, _caption } } },
    };

    public override ScreenKind Kind => ScreenKind.Hud;

    /// <summary>What the phone looks at, or null.</summary>
    public PhotoSpot? Spot { get; private set; }

    protected override Widget Build() => new() { Children = { _marks, _told } };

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
            (Spot, _untilLook) = (null, 0f);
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
        (_marks.HasFocus, _marks.Visible) = (Spot is not null, view.Object.Get<FollowCamera>()?.View != CameraView.Selfie);
    }

    private void Look(Camera view, float aspect)
    {
        var seen = _spots.Concat(World.Live<Photogenic>().Select(static p => (((Photogenic)p).Spot, Thing: p.Object)))
            .Where(static s => !s.Thing.IsDestroyed && s.Thing.Active && s.Spot.IsThere)
            .Select(s => (s.Spot, s.Thing, At: view.ToView(s.Thing.Transform.Position, aspect)))
            .Where(s => s.At.Z > (s.Spot.At is null ? 0f : Nearest) && s.At is { X: > 0f and < 1f, Y: > 0f and < 1f } && IsFree(view.Transform.Position, s.Thing.Transform.Position)
                && s.Thing.Get<Photogenic>()?.ShowsTo(view.Transform.Position) != false).ToArray();
        _inView = [.. seen.Where(static s => s.At.Z < MarksFar).Select(static s => (s.Spot, s.Thing))];
        var now = seen.Where(s => Off(s.At) < PhotoMarks.Reach).OrderBy(s => Off(s.At)).FirstOrDefault().Spot;
        if (now is not null || World.Time.RealNow - _seenAt > Steady)
        {
            (Spot, _seenAt) = (now, World.Time.RealNow);
        }

        var texts = TranslationManager.Instance;
        string hint = Spot is not null || view.Object.Get<FollowCamera>()?.View == CameraView.Selfie ? ""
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

    private bool IsFree(Vector3 from, Vector3 to)
    {
        var way = to - from;
        float far = way.Length();
        return far < Far
            && (far < Hidden
                || !World.Get<PhysicsWorld>().Raycast(
                    from, way / far, out _, far - Hidden, Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc)));
    }
}
