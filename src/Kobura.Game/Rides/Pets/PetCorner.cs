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
    private const int Nests = 10;

    // Larger pets would hide the others.
    private const int Largest = 10;

    private const float Cracks = 2f, Appears = 2f, Stays = 10f;

    // The first place is in the start scene, all others are relative to the corner.
    private static readonly Vector3 Corner = new(4.5f, IntroPlan.Terrace, 18f), Stage = new(0f, 0f, 1.7f);

    private static readonly Vector3[] Spots = [new(0.5f, 0f, 0.85f), new(-0.5f, 0f, 0.85f), new(1.3f, 0f, 0.7f), new(-1.3f, 0f, 0.7f)];

    // Further from the buttons at the lower edge of the window.
    private static readonly Vector3 Alone = new(-0.4f, 0f, -1.1f);

    private readonly List<SceneObject> _pets = [];
    private readonly SceneObject?[] _eggs = new SceneObject?[Nests];
    private readonly int[] _types = new int[Nests];

    internal static PetCorner? Of(World world) => world.First<PetCorner>();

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
            _pets.Add(Place(pet, Spots[i] + (EditionHas.PetEggs ? Vector3.Zero : Alone)));
        }
    }

    public void Try(Pet pet)
    {
        _pets.ForEach(static p => p.Destroy());
        _pets.Clear();
        _pets.Add(Place(pet, new Vector3(0f, 0f, 0.4f)));
    }

    public void ShowEggs(JSONeggs eggs)
    {
        for (int i = 0; i < Nests; i++)
        {
            Take(i + 1);
            if (eggs.jsonEggs.ElementAtOrDefault(i) is { } egg)
            {
                _types[i] = egg.egg_type;
                _eggs[i] = World.Spawn(EggModels.Egg(egg.egg_type), Transform.Point(NestAt(i) + new Vector3(0f, 0.05f, 0f)), Quaternion.Identity);
                _eggs[i]!.Transform.LocalScale = new Vector3((egg.egg_nutrition / 7.5f) + 0.1f);
            }
        }
    }

    /// <param name="number">Number of the nest, starting with 1.</param>
    public void Take(int number)
    {
        if (number is >= 1 and <= Nests)
        {
            _eggs[number - 1]?.Destroy();
            _eggs[number - 1] = null;
        }
    }

    public void Hatch(int number, Pet pet, string title) => StartRoutine(Open(number, pet, title));

    protected override void OnStart()
    {
        Transform.SetPositionAndRotation(Corner, Quaternion.Identity);
        if (EditionHas.PetEggs)
        {
            for (int i = 0; i < Nests; i++)
            {
                World.Spawn(EggModels.Nest, Transform.Point(NestAt(i)), Angles.ToRotation(0f, i * 77f, 0f));
            }
        }

        ShowPets();
    }

    /// <summary>The first nests are in the middle.</summary>
    private static Vector3 NestAt(int i) => new(((i % 5) + 1) / 2 * (i % 2 == (i < 5 ? 0 : 1) ? -0.66f : 0.66f), 0f, i < 5 ? 0f : -0.75f);

    private IEnumerable<Wait> Open(int number, Pet pet, string title)
    {
        CameraManagerStoryMode.Show(World, "PETS_HATCHING");
        var at = Transform.Point(Stage);
        int type = number is >= 1 and <= Nests ? _types[number - 1] : 1;
        var scale = _eggs.ElementAtOrDefault(number - 1)?.Transform.LocalScale ?? Vector3.One;
        Take(number);
        var egg = World.Spawn(EggModels.Egg(type), at, Quaternion.Identity);
        egg.Transform.LocalScale = Vector3.Max(scale, Vector3.One);
        AudioManagerArchive.Instance.Play("MAGIC_SHORT");
        for (float t = 0f; t < Cracks; t += World.Time.Delta)
        {
            egg.Transform.Rotation = Angles.ToRotation(0f, 0f, MathF.Sin(t * 17f) * 9f * (t / Cracks));
            yield return Wait.Frame;
        }

        AudioManagerArchive.Instance.Play("music/SoundEggCrackSound1");
        ResourceContainer.Instance.Make("AISplatterItem", "getSmoke", at)?.Add<Passing>(static p => p.Seconds = 2f);
        egg.Destroy();
        var shell = World.Spawn(EggModels.Shell(type), at, Quaternion.Identity);
        var it = Place(pet, Stage);
        it.Transform.LocalScale *= 0.35f;
        float grown = MathF.Min(pet.Size, Largest) / Protocol.Pets.PetRules.Natural;
        for (float t = 0f; t < Appears; t += World.Time.Delta)
        {
            it.Transform.LocalScale = new Vector3(grown * (0.35f + (0.65f * t / Appears)));
            yield return Wait.Frame;
        }

        AudioManagerArchive.Instance.Play("MAGIC_BOOM");
        it.Get<Animal>()?.Do("greet");
        World.Interface.Notice($"Hatched: {TranslationManager.Instance.Say(title)}", Roles.Success);
        for (float t = 0f; t < Stays; t += World.Time.Delta)
        {
            it.Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, 25f * World.Time.Delta * MathF.PI / 180f) * it.Transform.Rotation;
            yield return Wait.Frame;
        }

        shell.Destroy();
        it.Destroy();
    }

    private SceneObject Place(Pet pet, Vector3 spot)
    {
        var it = World.Spawn(pet.Template, Transform.Point(spot), Angles.ToRotation(0f, 12f, 0f));
        it.Transform.LocalScale = new Vector3(MathF.Min(pet.Size, Largest) / (float)Protocol.Pets.PetRules.Natural);
        return it;
    }
}
