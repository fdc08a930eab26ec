using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Player;

namespace Kobura.Game.Story.Photos;

/// <summary>Tells by the phone what it looks at, and whether the archive has it yet.</summary>
[PartOf(Home.Map, Order = 1)]
[Screen("photo-focus")]
public sealed class PhotoFocus : Screen
{
    private const float Far = 250f;
    private const float LookEvery = 0.15f;

    /// <summary>How far from the middle of the picture something may be, as a part of its height.</summary>
    private const float Middle = 0.3f;

    /// <summary>A wall that is this much nearer than the object hides it.</summary>
    private const float Hidden = 2.5f;

    private readonly Label _caption = new() { Name = "in-focus", Bold = true, Verbatim = true, Wrap = false, Color = Color.White };
    private readonly Icon _new = new("star-full", 20f) { Name = "new-in-archive" };
    private IReadOnlyList<(PhotoSpot Spot, SceneObject Thing)> _spots = [];
    private float _untilLook;

    public override ScreenKind Kind => ScreenKind.Hud;

    /// <summary>What the phone looks at, or null.</summary>
    public PhotoSpot? Spot { get; private set; }

    protected override Widget Build() => new()
    {
        Children =
        {
            new Panel
            {
                Role = Roles.Primary,
                Anchor = Anchor.Top,
                Margin = new Edges(0f, 92f, 0f, 0f),
                Padding = new Edges(16f, 6f),
                Children = { new Row { Gap = 8f, Across = Align.Center, Children = { _new, _caption } } },
            },
        },
    };

    protected override void OnShown()
    {
        Root.Visible = false;
        _spots = [.. PhotoSpot.All.Where(s => s.Scene == World.ActiveScene.Name).Select(s => (s, World.Find(s.ObjectName))).Where(static s => s.Item2 is not null).Select(static s => (s.s, s.Item2!))];
    }

    protected override void OnFrame(float seconds)
    {
        _untilLook -= seconds;
        if (_spots.Count == 0 || _untilLook > 0f)
        {
            return;
        }

        _untilLook = LookEvery;
        bool isPhone = Interface.Screen<MapHud>() is { Mode: HudMode.Phone };
        Spot = isPhone && UIOptions.Instance.mainCamera1 is { } view ? Look(view) : null;
        Root.Visible = Spot is not null;
        if (Spot is not null)
        {
            var texts = TranslationManager.Instance;
            (_caption.Text, _new.Visible) = ($"{texts.Say("In Focus")}: {texts.Say(Spot.Caption)}", !Spot.IsTaken);
        }
    }

    private PhotoSpot? Look(Camera view)
    {
        float aspect = Interface.Size.X / Interface.Size.Y;
        PhotoSpot? best = null;
        float least = Middle;
        foreach (var (spot, thing) in _spots)
        {
            if (thing.IsDestroyed || !thing.Active)
            {
                continue;
            }

            var seen = view.ToView(thing.Transform.Position, aspect);
            float off = new Vector2((seen.X - 0.5f) * aspect, seen.Y - 0.5f).Length();
            if (seen.Z > 0f && off < least && IsFree(view.Transform.Position, thing.Transform.Position))
            {
                (best, least) = (spot, off);
            }
        }

        return best;
    }

    private bool IsFree(Vector3 from, Vector3 to)
    {
        var way = to - from;
        float far = way.Length();
        return far < Far && (far < Hidden || !World.Get<PhysicsWorld>().Raycast(from, way / far, out _, far - Hidden, Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc)));
    }
}
