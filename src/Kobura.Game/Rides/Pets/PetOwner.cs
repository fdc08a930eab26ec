/*
 * Brings an avatar's pets into the world and looks after them. Chosen reads the wanted pets from
 * the saved game, from a place that depends on the edition. Bring then either calls Show itself or
 * sends a BringPets command through the world. Show respawns the animals if the list has changed
 * and passes the waiting flag to their followers. Meanwhile OnFrame lets a random pet call from
 * time to time, and SendHome clears all that Show has set up.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;

namespace Kobura.Game.Rides;

[PartOf(Home.Avatar)]
public sealed class PetOwner : AvatarPart
{
    private const float ArrivalDelaySeconds = 1.5f;

    private const float LeastCallSeconds = 18f, MostCallSeconds = 70f;

    private const float CallVolume = 0.5f;

    private float _secondsUntilCall = LeastCallSeconds;
    /// <summary>
    /// Runs parallel to _pets: the object at an index was made from the pet at that index, which
    /// OnFrame relies on to find the right call.
    /// </summary>
    private readonly List<SceneObject> _shown = [];
    private IReadOnlyList<Pet> _pets = [];
    private bool _waits;

    public IReadOnlyList<SceneObject> Shown => _shown;

    public static IReadOnlyList<Pet> Chosen()
    {
        var save = SaveGame.Instance.newJSON;
        return EditionHas.PetShop
            ? [.. save.jsonPossession.miyanesNewPetsFollowing.Select(static key => new Pet(key, Pet.NameOf(key), Protocol.Pets.PetRules.UsualSize)).Where(static p => p.IsReal)]
            : EditionHas.PetEggs
            ? Hatched(static p => p.pet_selected == 1)
            : [.. save.jsonConfig.pets.Select(static p => new Pet(p.pet.Split('†')[0], p.petName, p.petSize)).Where(static p => p.IsReal)];
    }

    internal static bool AllCome(World world) =>
        world.Room is null && EditionHas.PetEggs && SaveGame.Instance.newJSON.jsonConfig.spawnAllPets;

    internal void Greet()
    {
        Bring();
        StartRoutine(Show());

        IEnumerable<Wait> Show()
        {
            yield return Wait.Until(() => _shown.Count > 0);
            FirstSight.Show("First pet", _shown[^1]);
        }
    }

    /// <summary>
    /// An empty choice is still sent while _pets has entries, so that pets which were deselected
    /// can be taken away. With nothing chosen and nothing out, no command is sent.
    /// </summary>
    public void Bring()
    {
        var pets = Chosen();
        if (AllCome(World))
        {
            Show([.. pets, .. Hatched(static p => p.pet_selected != 1)], _waits);
        }
        else if (pets.Count > 0 || _pets.Count > 0)
        {
            World.Do(new BringPets([.. pets.Select(static p => p.Kind)], [.. pets.Select(static p => p.Name)], [.. pets.Select(static p => p.Size)], _waits));
        }
    }

    internal void Show(IReadOnlyList<Pet> pets, bool waits)
    {
        if (!pets.SequenceEqual(_pets))
        {
            // This must come before the new list is stored, because SendHome empties _pets and
            // resets _waits. An equal list skips all this, so the animals stay where they are and
            // take on just the waiting flag.
            SendHome();
            _pets = pets;
            for (int i = 0; i < pets.Count; i++)
            {
                _shown.Add(Make(pets[i], i));
            }
        }

        _waits = waits;
        foreach (var pet in _shown)
        {
            pet.Get<PetFollower>()?.Waits = waits;
        }
    }

    protected override void OnStart()
    {
        if (IsOwn)
        {
            StartRoutine(Come());
        }

        IEnumerable<Wait> Come()
        {
            yield return Wait.Seconds(ArrivalDelaySeconds);
            Bring();
        }
    }

    protected override void OnFrame(float seconds)
    {
        _secondsUntilCall -= seconds;
        if (_secondsUntilCall > 0f || _shown.Count == 0)
        {
            return;
        }

        // The next call comes 18 to 70 seconds later; a random value of 0.5 gives 18 + 0.5 * 52 =
        // 44.
        _secondsUntilCall = LeastCallSeconds + (World.Random.NextSingle() * (MostCallSeconds - LeastCallSeconds));
        int one = World.Random.Next(_shown.Count);
        if (PetKind.Of(_pets[one].Kind) is { } kind && !_shown[one].IsDestroyed)
        {
            var pet = _shown[one].Transform;
            // Small pets sound higher and large ones lower: scale 1 gives pitch 1, scale 0.25
            // gives 2, cut to 1.3, and scale 4 gives 0.5, raised to 0.8.
            float pitch = Math.Clamp(1f / MathF.Sqrt(pet.LocalScale.Y), 0.8f, 1.3f);
            World.Get<Speaker>().PlayAt(pet.Position, AudioManagerArchive.Instance.Sounds[kind.Call], CallVolume, pitch);
        }
    }

    protected override void OnDestroy() => SendHome();

    [MenuAction("UTIL_LVL7", "V3")]
    private void SendAllHome()
    {
        foreach (var owner in World.All<PetOwner>())
        {
            owner.SendHome();
        }

        Tell("All pets are at home");
    }

    [MenuAction("UTIL_LVL7", "V4", State = nameof(DoFollow))]
    private void ToggleFollow()
    {
        if (_shown.Count == 0)
        {
            // With _pets emptied, Show sees any chosen pets as a change and spawns them, even if
            // the same ones were listed before.
            _pets = [];
            Bring();
            Tell(Chosen().Count > 0 ? "Your pets come along" : "You have no pet along: choose one in the menu, under Pets");
            return;
        }

        _waits = !_waits;
        Bring();
        Tell(_waits ? "Your pets wait here" : "Your pets come along");
    }

    private bool DoFollow => _shown.Count > 0 && !_waits;

    private static List<Pet> Hatched(Func<BasicUser.EggPet, bool> which) =>
        [.. AllStaticMemberVariable.eggPets.Where(which).Select(static p => (Kind: PetKind.Numbered(p.asset_id), Pet: p)).Where(static p => p.Kind is not null)
            .Select(static p => new Pet(p.Kind!.Key, p.Pet.pet_name, p.Pet.pet_size)).Where(static p => p.IsReal)];

    private void SendHome()
    {
        foreach (var pet in _shown)
        {
            pet.Destroy();
        }

        _shown.Clear();
        (_pets, _waits) = ([], false);
    }

    private SceneObject Make(Pet pet, int number)
    {
        // Each further pet is turned by 1.3 radians, about 74 degrees, around the owner, so
        // neighbours in the list don't spawn inside each other. At scale 1 the circle has a radius
        // of 0.92.
        var (sin, cos) = MathF.SinCos(2.2f + (number * 1.3f));
        var at = Transform.Point(new Vector3(sin, 0f, cos) * (0.8f + (0.12f * pet.Scale)));
        var it = World.Spawn(pet.Template, World.Get<Navigation>().NearestPoint(at, out var ground, 2f) ? ground : at, Transform.Rotation);
        // The scale is set before the follower is added, since PetFollower.OnStart works out its
        // distance from it.
        it.Transform.LocalScale = new Vector3(pet.Scale);
        it.Add(new PetFollower { Owner = Object, Name = pet.Name, Number = number });
        return it;
    }
}
