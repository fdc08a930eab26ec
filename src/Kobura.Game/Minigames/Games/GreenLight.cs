using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Places.Building;

namespace Kobura.Game.Minigames;

/// <summary>
/// Green light, red light: the players walk to the finish while the wooden owl sings with its back to them. Whom it sees moving is
/// out. How long it sings and looks comes from the shared dice.
/// </summary>
public sealed class GreenLight : GameRound
{
    private const float Turning = 2f;
    private const float Looking = 4f;
    private const float Verse = 2f;

    // Feet need a moment to stand.
    private const float Mercy = 0.35f;
    private const float Still = 0.35f;

    [Listed(Order = 1)]
    private static readonly PartyGame Rules = new(
        1, "Green light, red light", "eye", "Walk to the finish while the owl sings. When it looks, stand still.", 240f, DoStats.RED_LIGHT, static () => new GreenLight());

    private readonly List<(float At, OwlMood Mood)> _plan = [];
    private Owl _owl = null!;
    private int _now = -1;

    public override string Hint => Mood switch
    {
        OwlMood.Sings => "Walk!",
        OwlMood.TurnsRound => "Careful…",
        OwlMood.Looks => "Stand still!",
        _ => "Soon",
    };

    public override Color? HintColor => Mood switch { OwlMood.Sings => Palette.LeafDeep, OwlMood.Looks => Palette.Red, _ => null };

    /// <summary>What the owl does now.</summary>
    internal OwlMood Mood => _now < 0 ? OwlMood.TurnsBack : _plan[_now].Mood;

    protected override void Build()
    {
        _owl = Object.AddChild("Owl", new Vector3(0f, 0f, GameField.Half + 3.4f)).Add<Owl>();
        for (float at = 0f; at < Game.Seconds;)
        {
            Add(OwlMood.Sings, Pause());
            Add(OwlMood.TurnsRound, Turning);
            Add(OwlMood.Looks, Looking + Pause());
            Add(OwlMood.TurnsBack, Turning);
            for (int i = 0; i < 3; i++)
            {
                if (Dice.Next())
                {
                    Add(OwlMood.Sings, Verse);
                }
            }

            void Add(OwlMood mood, float seconds)
            {
                _plan.Add((at, mood));
                at += seconds;
            }
        }
    }

    protected override void Run(float seconds)
    {
        int now = _plan.FindLastIndex(p => p.At <= Time);
        if (now != _now)
        {
            _now = now;
            _owl.Mood = Mood;
            if (Player is not null)
            {
                PartySounds.Play(Mood switch { OwlMood.Sings => "RedLightGreenLight", OwlMood.Looks => "Robot1", _ => "Robot3" });
            }
        }
    }

    protected override void Play(SceneObject player, float seconds)
    {
        if (Field.Transform.InversePoint(player.Transform.Position).Z > GameField.Half + 0.4f)
        {
            Win();
        }
        else if (Mood == OwlMood.Looks && Time - _plan[_now].At > Mercy && player.Get<CharacterBody>() is { } body && (body.Velocity with { Y = 0f }).Length() > Still)
        {
            Lose();
        }
    }

    /// <summary>One to three seconds.</summary>
    private float Pause() => !Dice.Next() ? 1f : Dice.Next() ? 3f : 2f;
}
