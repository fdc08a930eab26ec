/*
 * Runs a round in which each player catches ten animals of their own with a net. Begin lends the
 * net, whose blows arrive in Strike. Once the lead time has passed, Play releases the animals, and
 * Strike removes them one by one until the empty list means a win. The list _bunnies is the shared
 * state behind the hint, the goal and the count. Subclasses change the animals and where they
 * appear through AnimalOf and Nest.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;
using Kobura.Stage.Things;

namespace Kobura.Game.Minigames;

public class CatchBunnies : GameRound
{
    private const int AnimalsPerPlayer = 10;

    private const float CatchMetres = 1.9f;

    private const int GuidedWhenAnimalsLeft = 3;

    private const float GuidedBeyondMetres = 18f;

    /// <summary>
    /// The cosine of about 45 degrees, measured from the camera's line of sight.
    /// </summary>
    private const float AheadCosine = 0.7f;

    [Listed(Order = 8)]
    private static readonly PartyGame Rules = new(
        8, "Catch the bunnies", "paw", "Everybody has ten bunnies of their own to catch. Run after them: whoever darts away has to catch its breath.",
        120f, DoStats.CATCH_THE_BUNNIES, static () => new CatchBunnies())
    {
        CheerSeconds = 5f,
    };

    private static readonly Dictionary<int, string> Cheers = new() { [5] = "MiniGamesSound_0020_Yes", [9] = "MiniGamesSound_0019_Gotcha" };

    private readonly List<SceneObject> _bunnies = [];

    public override string Hint => $"{_bunnies.Count} left";

    public override string Score => Time < LeadSeconds ? "" : "Catch those with a red arrow";

    /// <summary>
    /// Points to the nearest animal only when the player needs help: three or fewer are left, even
    /// the nearest is over 18 metres away, or none is ahead of the camera.
    /// </summary>
    public override SceneObject? Goal => Player is { } player && _bunnies.MinBy(b => Vector3.Distance(b.Transform.Position, player.Transform.Position)) is { } next
        && (_bunnies.Count <= GuidedWhenAnimalsLeft || Vector3.Distance(next.Transform.Position, player.Transform.Position) > GuidedBeyondMetres || !_bunnies.Exists(IsAhead)) ? next : null;

    protected override string TimeIsUp => $"The time is up. Caught: {Caught} of {AnimalsPerPlayer}";

    /// <summary>
    /// Before the release the list is empty, too, which would otherwise count as all ten caught.
    /// </summary>
    protected override int Caught => Time < LeadSeconds ? 0 : AnimalsPerPlayer - _bunnies.Count;

    protected override int MostCaught => AnimalsPerPlayer;

    protected override float LeadSeconds => 6.5f;

    protected virtual string AnimalOf(int number) => "pets/BUNNY";

    protected virtual Vector3 Nest(SceneObject player) => player.Transform.Position;

    protected internal override Vector3 StartOf(int place) => Transform.Point(Spread(place) + new Vector3(place / SpreadPlaces * 2f, 0.05f, 0f));

    protected override void Build() { }

    protected override void Begin(SceneObject player, int place) => Lend(new GameTool("NET", "Catch", Strike, runs: true));

    protected override void Play(SceneObject player, float seconds)
    {
        // An empty list means that nothing has been released yet, so Play must not run again after
        // Win.
        if (Time < LeadSeconds || _bunnies.Count > 0)
        {
            return;
        }

        PartySounds.Play("CatchAllBunnies");
        for (int i = 0; i < AnimalsPerPlayer; i++)
        {
            // Spaces the animals 36 degrees apart, beginning at 18, each facing outwards 1.2
            // metres from the nest.
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / AnimalsPerPlayer);
            var way = new Vector3(sin, 0f, cos);
            var bunny = World.Spawn(AnimalOf(i), parent: OwnThings.Transform);
            bunny.Transform.SetPositionAndRotation(Nest(player) + (way * 1.2f), Angles.Look(way));
            bunny.Add(new Runaway(player.Transform, Transform.Position, way));
            bunny.Add<CatchMark>();
            _bunnies.Add(bunny);
        }
    }

    /// <summary>
    /// Without a camera, each animal counts as ahead, so this test alone brings up no goal.
    /// </summary>
    private static bool IsAhead(SceneObject bunny) => UIOptions.Instance.mainCamera1?.Transform is not { } view
        || Vector3.Dot(Vector3.Normalize(bunny.Transform.Position - view.Position), view.Forward) > AheadCosine;

    private void Strike(Vector3 at)
    {
        var bunny = _bunnies.MinBy(b => Vector3.Distance(b.Transform.Position, at));
        if (Player is null || bunny is null || Vector3.Distance(bunny.Transform.Position, at) > CatchMetres)
        {
            // Here even the nearest marked animal is out of reach, so one within reach belongs to
            // the map and the player is told why the blow did nothing.
            if (Player is not null && Time >= LeadSeconds && World.Live<Animal>().Any(a => Vector3.Distance(a.Transform.Position, at) < CatchMetres))
            {
                World.Interface.Notice("That one lives here. Catch those with a red arrow over them");
            }

            return;
        }

        // Removed first, because Caught is worked out from the list: the cheers belong to the
        // fifth and ninth catch, and the tenth wins instead.
        _bunnies.Remove(bunny);
        ResourceContainer.Instance.Make("AISplatterItem", "getStarSplatter", bunny.Transform.Position);
        bunny.Destroy();
        AudioManagerArchive.Instance.Play("effect_LightHighPitch");
        if (_bunnies.Count == 0)
        {
            Win();
        }
        else if (Cheers.TryGetValue(Caught, out string? cheer))
        {
            PartySounds.Play(cheer);
        }
    }
}
