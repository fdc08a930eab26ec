/*
 * Creates a creep and runs its life, sign and end. Release spawns the animal and adds body,
 * navigation, mind and finally this component, which holds the patrol corners. OnWake gives it a
 * random size and life and hooks into Life, whose running out leads to Burst; OnFrame keeps the
 * sign up to date.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Things;

namespace Kobura.Game.Combat;

/// <summary>A small monster that exists only in the player's own game; others in the room don't see it.</summary>
public sealed class Creep : Component
{
    private const float SmallestScale = 0.8f, LargestScale = 1.4f;

    private const float SignHeightMetres = 1f;

    private static readonly Color Calm = Color.White, Alert = Color.FromHex("#FFEB04"), Cross = Color.FromHex("#FF5A4E");

    private Life _life = null!;
    private TextLabel _sign = null!;
    private string _name = "";

    public bool HasNoticed { get; set; }

    /// <summary>
    /// True while any life is missing, so it would turn false again at full life.
    /// </summary>
    public bool IsCross => _life.Left < _life.Most;

    public IReadOnlyList<Vector3> PatrolCorners { get; set; } = [];

    public int CornerIndex { get; set; }

    public static Creep Release(World world, Vector3 at, IReadOnlyList<Vector3> round)
    {
        var it = world.Spawn("Creeps/ENEMEY_CREEPER", at);
        // Walking at the clip's own speed keeps the feet from sliding over the ground.
        float pace = it.Get<Animal>()!.Kind.Clip("walk").GroundVelocity.Z;
        it.Add<CharacterBody>(static b => (b.Radius, b.Height, b.PassesPeople) = (0.25f, 0.75f, true));
        it.Add<NavAgent>(a => (a.Speed, a.StoppingDistance) = (pace, 0.2f));
        it.Add<Mind>(m => (m.Nature, m.Habits) = (Nature.Monster, new() { FavouritePlace = at }));
        // Starts the round at the corner nearest to the spawn point; an empty round gets index 0,
        // as there is nothing to choose from.
        return it.Add<Creep>(c => (c.PatrolCorners, c.CornerIndex) = (round, round.Count == 0 ? 0 : round.Index().MinBy(r => Vector3.DistanceSquared(r.Item, at)).Index));
    }

    protected override void OnWake()
    {
        Transform.LocalScale = new Vector3(SmallestScale + (World.Random.NextSingle() * (LargestScale - SmallestScale)));
        _name = TranslationManager.Instance.Translate("Creep");
        _life = Object.GetOrAdd<Life>();
        // The upper bound is exclusive, so this gives 35 to 99.
        _life.Most = World.Random.Next(35, 100);
        // Hits by other players' avatars are replaced by an empty hit; the rest pass unchanged.
        _life.Guards.Add(static hit => hit.By?.Get<Avatar>() is { IsOwn: false } ? default : hit);
        _life.Taken += _ => Object.Get<Animal>()?.Stand();
        _life.RanOut += _ => Burst();
        _sign = Object.AddChild("Sign", new Vector3(0f, SignHeightMetres, 0f)).Add<TextLabel>(static l => l.LetterMetres = 0.11f);
    }

    protected override void OnFrame(float seconds)
    {
        _sign.Text = string.Create(CultureInfo.InvariantCulture, $"{_name}\n{_life.Left}/{_life.Most}");
        // Being cross outranks having noticed someone, so a hurt creep stays red.
        _sign.Color = IsCross ? Cross : HasNoticed ? Alert : Calm;
    }

    private void Burst()
    {
        // The effects and the paint box need the creep's position, so the object is destroyed
        // last.
        Splashes.Of(World).Hit(Transform.Position + new Vector3(0f, 0.4f, 0f), -Vector3.UnitY);
        World.Spawn("Splatter Items/CONFETTI_SMALL", Transform.Position + (Transform.Up * 0.4f));
        PaintBox.Leave(World, Transform);
        QuessaStatistics.Instance.postStat(DoStats.KILL);
        Object.Destroy();
    }
}
