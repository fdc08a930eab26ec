/*
 * Shows the chosen pets in the start scene and, if the edition has eggs, ten nests whose eggs come
 * from the server. OnStart puts the corner in its place and shows the pets; Fill shows them again
 * and asks for the eggs, which ShowEggs spawns when the reply arrives. Nests are numbered from 1
 * for callers, while the arrays start at 0. Hatch runs Open as a routine over many frames, which
 * takes the egg from its nest and plays the scene on the stage in front.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Intro;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;
using Kobura.Stage.Things;

namespace Kobura.Game.Rides;

/// <summary>A corner of the start scene with the player's pets. In the edition with eggs it also has nests, and a stage where eggs hatch.</summary>
public sealed class PetCorner : Component
{
    /// <summary>
    /// Goes with NestAt, which knows just two rows of five, and is the length of both arrays.
    /// </summary>
    private const int NestCount = 10;

    /// <summary>
    /// Larger pets are drawn at this size, which is twice the natural one.
    /// </summary>
    private const int MostShownPetSize = 10;

    private const float SecondsUntilCrack = 2f, GrowSeconds = 2f, StaySeconds = 10f;

    private static readonly Vector3 PlaceInScene = new(4.5f, IntroPlan.TerraceHeight, 18f), HatchingPlace = new(0f, 0f, 1.7f);

    /// <summary>
    /// The number of spots also limits how many chosen pets are shown.
    /// </summary>
    private static readonly Vector3[] Spots = [new(0.5f, 0f, 0.85f), new(-0.5f, 0f, 0.85f), new(1.3f, 0f, 0.7f), new(-1.3f, 0f, 0.7f)];

    // Keeps the pets away from the buttons at the lower edge of the window.
    private static readonly Vector3 OffsetWithoutNests = new(-0.4f, 0f, -1.1f);

    private readonly List<SceneObject> _pets = [];
    private readonly SceneObject?[] _eggs = new SceneObject?[NestCount];
    /// <summary>
    /// Take leaves the type in place; only ShowEggs writes it.
    /// </summary>
    private readonly int[] _eggTypes = new int[NestCount];

    /// <summary>
    /// Null if the world has no corner, so callers must check.
    /// </summary>
    internal static PetCorner? Of(World world) => world.First<PetCorner>();

    /// <summary>
    /// The pets appear at once and the eggs later, with the reply. A reply that can't be read as
    /// JSONeggs leaves the nests as they are.
    /// </summary>
    public void Fill()
    {
        ShowPets();
        if (EditionHas.PetEggs)
        {
            WebApi.Ask(this, "getEggs", null, reply =>
            {
                if (Records.TryFromJson<JSONeggs>(reply.Text) is { } eggs)
                {
                    ShowEggs(eggs);
                }
            });
        }
    }

    public void ShowPets()
    {
        _pets.ForEach(static p => p.Destroy());
        _pets.Clear();
        foreach (var (i, pet) in PetOwner.Chosen().Take(Spots.Length).Index())
        {
            _pets.Add(Place(pet, Spots[i] + (EditionHas.PetEggs ? Vector3.Zero : OffsetWithoutNests)));
        }
    }

    /// <summary>
    /// Shows one pet in the middle in place of the chosen ones, until ShowPets is called again.
    /// </summary>
    public void Try(Pet pet)
    {
        _pets.ForEach(static p => p.Destroy());
        _pets.Clear();
        _pets.Add(Place(pet, new Vector3(0f, 0f, 0.4f)));
    }

    public void ShowEggs(JSONeggs eggs)
    {
        for (int i = 0; i < NestCount; i++)
        {
            // Empties the nest first, so a repeated call doesn't leave two eggs in it, and nests
            // past the end of the list become empty.
            Take(i + 1);
            if (eggs.jsonEggs.ElementAtOrDefault(i) is { } egg)
            {
                _eggTypes[i] = egg.egg_type;
                _eggs[i] = World.Spawn(EggModels.Egg(egg.egg_type), Transform.Point(NestAt(i) + new Vector3(0f, 0.05f, 0f)), Quaternion.Identity);
                // The egg grows with its food: 0 gives a scale of 0.1, 3 gives 0.5 and 15 gives
                // 2.1.
                _eggs[i]!.Transform.LocalScale = new Vector3((egg.egg_nutrition / 7.5f) + 0.1f);
            }
        }
    }

    /// <param name="number">Number of the nest, starting with 1.</param>
    public void Take(int number)
    {
        // Other numbers are ignored, so Open can pass on any number.
        if (number is >= 1 and <= NestCount)
        {
            _eggs[number - 1]?.Destroy();
            _eggs[number - 1] = null;
        }
    }

    public void Hatch(int number, Pet pet, string title) => StartRoutine(Open(number, pet, title));

    protected override void OnStart()
    {
        // Must come before the nests and pets, whose places are computed from this transform.
        Transform.SetPositionAndRotation(PlaceInScene, Quaternion.Identity);
        if (EditionHas.PetEggs)
        {
            for (int i = 0; i < NestCount; i++)
            {
                // NestAt divides whole numbers: for i = 0 to 4 the steps are 0, 1, 1, 2, 2, giving
                // x = 0, 0.66, -0.66, 1.32, -1.32. The second row repeats this further back.
                World.Spawn(EggModels.Nest, Transform.Point(NestAt(i)), Angles.ToRotation(0f, i * 77f, 0f));
            }
        }

        ShowPets();
    }

    /// <summary>Each row has five nests. Its first nest is in the middle.</summary>
    private static Vector3 NestAt(int i) => new(((i % 5) + 1) / 2 * (i % 2 == (i < 5 ? 0 : 1) ? -0.66f : 0.66f), 0f, i < 5 ? 0f : -0.75f);

    private IEnumerable<Wait> Open(int number, Pet pet, string title)
    {
        CameraManagerStoryMode.Show(World, "PETS_HATCHING");
        var at = Transform.Point(HatchingPlace);
        // Type and scale are read before Take, which removes the egg. A number without a nest gets
        // type 1 and a scale of 1.
        int type = number is >= 1 and <= NestCount ? _eggTypes[number - 1] : 1;
        var scale = _eggs.ElementAtOrDefault(number - 1)?.Transform.LocalScale ?? Vector3.One;
        Take(number);
        var egg = World.Spawn(EggModels.Egg(type), at, Quaternion.Identity);
        // Small eggs are enlarged to at least 1 for the stage; larger ones keep their size.
        egg.Transform.LocalScale = Vector3.Max(scale, Vector3.One);
        AudioManagerArchive.Instance.Play("MAGIC_SHORT");
        for (float t = 0f; t < SecondsUntilCrack; t += World.Time.Delta)
        {
            // The swing widens from 0 to 9 degrees until the crack.
            egg.Transform.Rotation = Angles.ToRotation(0f, 0f, MathF.Sin(t * 17f) * 9f * (t / SecondsUntilCrack));
            yield return Wait.Frame;
        }

        AudioManagerArchive.Instance.Play("music/SoundEggCrackSound1");
        ResourceContainer.Instance.Make("AISplatterItem", "getSmoke", at)?.Add<Passing>(static p => p.LifeSeconds = 2f);
        egg.Destroy();
        var shell = World.Spawn(EggModels.Shell(type), at, Quaternion.Identity);
        // This pet isn't in _pets, so ShowPets and Try don't remove it; the routine does so at its
        // end.
        var it = Place(pet, HatchingPlace);
        it.Transform.LocalScale *= 0.35f;
        float grown = MathF.Min(pet.Size, MostShownPetSize) / Protocol.Pets.PetRules.UsualSize;
        for (float t = 0f; t < GrowSeconds; t += World.Time.Delta)
        {
            // Grows from 35 percent to full size: a pet of size 10 goes from 0.7 to 2.
            it.Transform.LocalScale = new Vector3(grown * (0.35f + (0.65f * t / GrowSeconds)));
            yield return Wait.Frame;
        }

        AudioManagerArchive.Instance.Play("MAGIC_BOOM");
        it.Get<Animal>()?.Do("greet");
        World.Interface.Notice($"Hatched: {TranslationManager.Instance.Translate(title)}", Roles.Success);
        for (float t = 0f; t < StaySeconds; t += World.Time.Delta)
        {
            // Multiplying by the frame's time gives 25 degrees per second at any frame rate, about
            // 250 in the whole stay.
            it.Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, 25f * World.Time.Delta * MathF.PI / 180f) * it.Transform.Rotation;
            yield return Wait.Frame;
        }

        shell.Destroy();
        it.Destroy();
    }

    /// <summary>
    /// The caller owns the object and has to destroy it.
    /// </summary>
    private SceneObject Place(Pet pet, Vector3 spot)
    {
        var it = World.Spawn(pet.Template, Transform.Point(spot), Angles.ToRotation(0f, 12f, 0f));
        it.Transform.LocalScale = new Vector3(MathF.Min(pet.Size, MostShownPetSize) / (float)Protocol.Pets.PetRules.UsualSize);
        return it;
    }
}
