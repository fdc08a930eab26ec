/*
 * Watches each frame whether this game's own player stands in a glowing ring, and tells the
 * world's Invasion when they enter. OnStart builds the look that belongs to Kind, so Kind must be
 * set before then. OnFrame turns the model, then compares this frame with the last through _isIn
 * and _isNear, so that one visit acts once. IsOnPurpose keeps a fighting player from setting a
 * ring off by accident.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Models;

namespace Kobura.Game.Island;

/// <summary>A ring of light on the ground. A player who steps into it calls the monsters, changes their strength or starts anew.</summary>
public sealed class IslandRing : Component
{
    /// <summary>
    /// Entry reaches 0.6 m beyond the drawn radius, so the ring reacts before the player passes its
    /// posts at 1.62 m.
    /// </summary>
    private const float Radius = 1.5f, EntryMetres = 2.1f, TurnDegreesPerSecond = 12f;

    private static readonly Dictionary<RingKind, (string Title, Color Color)> Looks = new()
    {
        [RingKind.Waves] = ("Call the monsters", Palette.Coral),
        [RingKind.Harder] = ("Harder", Palette.Mustard),
        [RingKind.Easier] = ("Easier", Palette.Teal),
        [RingKind.Reload] = ("Start anew", Palette.Sky),
    };

    /// <summary>
    /// Must stay below Looks, because static fields are set in the order they are written. A
    /// RingKind without an entry in Looks makes OnStart throw.
    /// </summary>
    private static readonly Dictionary<RingKind, Prop> Models = Looks.ToDictionary(static l => l.Key, static l => new Prop(m => Draw(m, l.Value.Color)));

    private SceneObject _model = null!;
    private bool _isIn, _isNear;

    public RingKind Kind { get; set; }

    public bool IsArmed
    {
        get;
        set
        {
            field = value;
            // Before OnStart there is no model yet; OnStart applies the stored value itself.
            _model?.ActiveSelf = value;
        }
    } = true;

    protected override void OnStart()
    {
        _model = Object.AddChild("Model");
        Models[Kind].Build(_model);
        _model.AddChild("Sign", new Vector3(0f, 1.9f, 0f)).Add<TextLabel>(l => (l.Text, l.LetterMetres, l.Color) = (TranslationManager.SignText(Looks[Kind].Title), 0.28f, Palette.White));
        _model.ActiveSelf = IsArmed;
    }

    protected override void OnFrame(float seconds)
    {
        _model.Transform.Rotation *= Angles.ToRotation(0f, TurnDegreesPerSecond * seconds, 0f);
        var own = Avatar.Own(World);
        bool isNear = IsArmed && own is not null && Acts.IsNear(own.Transform.Position, Transform.Position, EntryMetres);
        bool isIn = isNear && IsOnPurpose(own!.Object);
        // Acts only on the change from out to in. A player who stops fighting while standing here
        // also counts as entering.
        if (isIn && !_isIn)
        {
            World.First<Invasion>()?.Enter(Kind);
        }

        else if (isNear && !_isNear && !isIn && own!.Object.Get<AutoFight>() is not { IsOn: true })
        {
            // The ring of kind Waves can't get here: near but not in means that its AutoFight is
            // on.
            MotionTextManager.Instance.instentiateTextWithMotion2D("Only after this wave");
        }

        (_isIn, _isNear) = (isIn, isNear);
    }

    private bool IsOnPurpose(SceneObject player) =>
        Kind == RingKind.Waves ? player.Get<AutoFight>() is not { IsOn: true }
        : World.First<Invasion>() is { IsQuiet: true } || player.Get<Swordplay>() is not { IsFighting: true };

    private static void Draw(Model m, Color color)
    {
        var light = m.Paint(color, Finish.Glow);
        light.Lathe(default, [new(Radius, 0f), new(Radius - 0.05f, 0.03f), new(Radius - 0.1f, 0f)], 40);
        light.Lathe(default, [new(Radius * 0.62f, 0f), new((Radius * 0.62f) - 0.03f, 0.02f), new((Radius * 0.62f) - 0.06f, 0f)], 32);
        // Six posts stand 60 degrees apart; the second is at about x 0.81, z 1.40.
        for (int i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6f);
            var foot = new Vector3(cos, 0f, sin) * (Radius + 0.12f);
            m.Paint(Palette.Cream).Lathe(foot, [new(0.05f, 0f), new(0.035f, 0.13f)], 10);
            m.Paint(color).Lathe(foot + new Vector3(0f, 0.11f, 0f), [new(0.12f, 0f), new(0.1f, 0.06f), new(0f, 0.1f)], 14);
        }
    }
}
