using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>
/// Shows a <see cref="People.Look"/> on its object's skeleton. A changed look is made on worker threads; until it is
/// ready the old one stays.
/// </summary>
public sealed class Person : Component
{
    private static readonly string[] Trunk = ["Hips", "Spine", "Spine1", "Spine2", "Spine3"];
    private static readonly string[] Legs = ["UpLeg", "Leg"];
    private static readonly string[] Arms = ["Shoulder", "Arm", "ForeArm", "ForeArmRoll"];
    private static readonly string[] Cloth = ["SkirtFront", "SkirtBack", "SkirtHem"];

    private const float NearMetres = 15f;

    private float _size = 1f;
    private Look _look = new();
    private bool _isStale = true;
    private bool _isUnderHat;
    private bool _isMakeshift;
    private bool _isNear;
    private SkinnedMeshRenderer? _body;
    private SceneObject? _hair;
    private Look? _hairdo;
    private ClothGuard? _guard;
    private Arrival? _arrival;

    public Look Look
    {
        get => _look;
        set
        {
            bool isOnlyTrimmed = IsReady && value == _look with { Accessories = value.Accessories };
            _look = value;
            if (isOnlyTrimmed)
            {
                // A hat alone needs no new body and clothes.
                Object.Get<Worn>()?.Follow(value);
                return;
            }

            Forget();
            if (_body is not null)
            {
                PersonMaterials.Color(_body.Materials, value);
            }

            Ask();
        }
    }

    public bool IsReady => !_isStale;

    /// <summary>Makes this person's look before others. Until it is made, they may wear somebody else's clothes and hair.</summary>
    public bool IsAwaited
    {
        get;
        set
        {
            field = value;
            Ask();
        }
    }

    /// <summary>True without a window.</summary>
    public bool IsThere => _body?.Mesh is not null || !World.Get<Graphics>().HasWindow;

    public static bool CanBeMet(SceneObject it) => it.Get<Person>() is not { IsThere: false };

    public static Vector3 HeadOf(SceneObject who) => who.Get<Skeleton>()?["Head"]?.Position ?? who.Transform.Position + Vector3.UnitY;

    internal bool HasFace => !_isStale || _isMakeshift;

    public BodyKind Kind { get; private set; }

    /// <summary>Body and clothes. The materials have the names COSTUME, SKIN, HAIR, FACE and MOUTH.</summary>
    public SkinnedMeshRenderer Body => _body!;

    internal void Attach(SkinnedMeshRenderer body)
    {
        _body = body;
        body.Materials = PersonMaterials.Body(_look, body.World.Get<PeopleWorkshop>().Clear);
    }

    private string HairKey => _isUnderHat ? _look.Hair + "^" : _look.Hair;

    internal void MakeRoom()
    {
        ShapeLegs();
        var worn = Object.Get<Worn>()!;
        _hair?.Get<HairPiece>()?.Behind = worn.Behind;
        if (_isUnderHat != worn.CoversCrown)
        {
            _isUnderHat = worn.CoversCrown;
            Forget();
            Ask();
        }
    }

    internal static float SizeOf(Look look, BodyKind kind) => (kind == BodyKind.Teacher ? 1.12f : 1f) * look.Height;

    /// <summary>Shows the look at once, however long making it takes.</summary>
    public void Finish()
    {
        Ask();
        var workshop = World.Get<PeopleWorkshop>();
        workshop.Finish();
        if (Object.Get<Face>()?.IsPainted(_look, workshop.Body(_look.Outfit).Result.Kind) == false)
        {
            workshop.Finish();
        }

        Refresh(isUrgent: true);
        if (_isStale)
        {
            // The new accessories need other hair.
            Finish();
        }
        else if (Object.Get<Worn>() is { IsReady: false } worn)
        {
            workshop.Finish();
            worn.Show();
        }
    }

    protected override void OnWake()
    {
        Ask();
        Refresh();
    }

    protected override void OnFrame(float seconds)
    {
        if (_isStale)
        {
            Hurry();
            Refresh();
            Object.Get<CharacterBody>()?.IsPassable = !IsThere;
        }
    }

    protected override void OnLateFrame(float seconds)
    {
        if (_guard is not null && _body!.Materials.Find(static m => m.Name == "COSTUME") is { } costume)
        {
            _guard.Watch(costume);
        }
    }

    private void Hurry()
    {
        if (!_isNear && !IsThere && World.Get<Graphics>().Eye is { } eye && Vector3.Distance(eye, Transform.Position) < NearMetres
            && World.All<Person>().All(static p => p.IsReady || !p.IsAwaited))
        {
            _isNear = true;
            Ask();
        }
    }

    private void Forget()
    {
        _isStale = true;
        _arrival?.IsGivenUp = true;
        _arrival = null;
    }

    private void Ask()
    {
        if (Object is not null)
        {
            World.Get<PeopleWorkshop>().Ask(_look with { Hair = HairKey }, IsAwaited || _isNear);
        }
    }

    private void Refresh(bool isUrgent = false)
    {
        var workshop = World.Get<PeopleWorkshop>();
        var (body, hair, light) = (workshop.Body(_look.Outfit), workshop.Hair(HairKey), workshop.HairLight);
        if (_body is null || !body.IsCompleted || !hair.IsCompleted || !light.IsCompleted
            || workshop.Cloth(_look) is { IsCompleted: false } || workshop.Strands(_look) is { IsCompleted: false })
        {
            MakeDo(workshop);
            return;
        }

        if (!isUrgent && (Object.Get<Face>()?.IsPainted(_look, body.Result.Kind) == false || !HasArrived(workshop)))
        {
            MakeDo(workshop);
            return;
        }

        (_isStale, _isMakeshift) = (false, false);
        Wear(body.Result, Painted(body.Result), light.Result);
        ShowHair(HairKey);
        Object.Get<Worn>()?.Follow(_look);
        Object.Get<Face>()?.Show();
    }

    /// <summary>Shows an awaited person in the clothes and hair of another one, with their own colours and face.</summary>
    private void MakeDo(PeopleWorkshop workshop)
    {
        if (!IsAwaited || _body?.Mesh is not null || World.All<Person>().FirstOrDefault(IsLike) is not { } model)
        {
            return;
        }

        var body = workshop.Body(model._look.Outfit);
        if (body.IsCompleted && Object.Get<Face>()?.IsPainted(_look, body.Result.Kind) != false)
        {
            _isMakeshift = true;
            Wear(body.Result, body.Result, workshop.HairLight.Result);
            ShowHair(model.HairKey);
            _hairdo = null;
            Object.Get<Face>()?.Show();
        }

        bool IsLike(Person other) => other.IsReady && other.Kind == (Wardrobe.Shared.Find(_look.Outfit)?.Kind ?? BodyKind.Girl);
    }

    private void Wear(DressedBody body, DressedBody painted, Texture light)
    {
        Object.Get<CharacterBody>()?.IsPassable = false;
        _body!.Mesh = body.Meshes[0];
        _body.Coarser = body.Meshes[1..];
        FinePeople.Apply(_body);
        Dress(painted);
        if (_body.Materials.Find(static m => m.Name == "HAIR") is { } scalp)
        {
            scalp.Texture ??= light;
        }

        Kind = body.Kind;
        ShapeBody();
    }

    /// <summary>Whether the graphics card has taken in everything that the look shows.</summary>
    private bool HasArrived(PeopleWorkshop workshop)
    {
        _arrival ??= Bring(Painted(workshop.Body(_look.Outfit).Result), workshop.Hair(HairKey).Result, workshop.HairLight.Result);
        return _arrival.IsReady || workshop.IsFinishing;
    }

    private Arrival Bring(DressedBody body, HairModel hair, Texture light)
    {
        // These materials are like the person's own ones, which still show the previous look.
        var materials = PersonMaterials.Body(_look, World.Get<PeopleWorkshop>().Clear);
        var hairdo = PersonMaterials.Hair(_look);
        (materials[0].Texture, materials[2].Texture) = (body.Cloth, light);
        hairdo.Texture = World.Get<PeopleWorkshop>().Strands(_look)?.Result ?? light;
        Object.Get<Face>()?.Paint(materials, _look, body.Kind);
        return World.Get<Graphics>().Bring(
            [.. body.Meshes.Select(m => (m, (IReadOnlyList<Material>)materials)), .. hair.Meshes.Select(m => (m, (IReadOnlyList<Material>)[hairdo]))],
            Object.Get<Skeleton>(),
            Transform);
    }

    /// <summary>Other code may scale the person as well, so the size is multiplied and not set.</summary>
    private void ShapeBody()
    {
        float size = SizeOf(_look, Kind);
        Transform.LocalScale *= size / _size;
        _size = size;

        var bones = Object.Get<Skeleton>()!;
        bones["Head"]!.LocalScale = new Vector3(_look.Head);
        bones.Thicken("face", _look.Jaw switch { Jaw.Long => new(0.87f, 1.19f, 1f), Jaw.Pointed => new(0.63f, 1.04f, 0.97f), _ => Vector3.One });
        bones.Thicken("nose", _look.Nose switch { Nose.Snub => new(1.75f, 0.95f, 1.25f), Nose.Straight => new(1.2f, 1.25f, 1.25f), _ => Vector3.Zero });
        float wide = _look.Build;
        foreach (string bone in Trunk)
        {
            bones.Thicken(bone, new Vector3(wide, 1f, wide));
        }

        foreach (string side in new[] { "Right", "Left" })
        {
            // An arm's bone lies along its X axis.
            Array.ForEach(Arms, bone => bones.Thicken(side + bone, new Vector3(1f, wide, wide)));
            Array.ForEach(Cloth, bone => bones.Thicken(side + bone, new Vector3(wide, 1f, wide)));
        }

        ShapeLegs();
    }

    private void ShapeLegs()
    {
        bool hidden = Object.Get<Worn>()?.HidesLegs == true;
        var bones = Object.Get<Skeleton>()!;
        float wide = (_look.Build + 1f) / 2f;
        foreach (string side in new[] { "Right", "Left" })
        {
            Array.ForEach(Legs, bone => bones.Thicken(side + bone, new Vector3(wide, 1f, wide)));
            bones[side + "UpLeg"]!.LocalScale = new Vector3(hidden ? 0.02f : 1f);
        }

        // A tail has no feet to stand on.
        Object.Get<PlantedFeet>()?.Enabled = !hidden;
    }

    /// <summary>Wears a cloth that is being painted, until the look changes. The caller keeps it opaque with <see cref="OpaqueCloth"/>.</summary>
    internal void Try(Texture cloth)
    {
        if (_guard is { } guard && _body!.Materials.Find(static m => m.Name == "COSTUME") is { } costume && costume.Texture != cloth)
        {
            (costume.Texture, _guard) = (cloth, guard.With(cloth));
        }
    }

    private DressedBody Painted(DressedBody body) => World.Get<PeopleWorkshop>().Cloth(_look) is { } cloth ? body with { Cloth = cloth.Result } : body;

    private void Dress(DressedBody body)
    {
        if (_body!.Materials.Find(static m => m.Name == "COSTUME") is { } costume
            && (costume.Texture is null || costume.Texture == _guard?.Cloth))
        {
            costume.Texture = body.Cloth;
        }

        _guard = new ClothGuard(body);
    }

    private void ShowHair(string style)
    {
        // Hair that stays as it is goes on swinging.
        var hair = _look with { Outfit = "", Cloth = "", Accessories = [], Hair = style };
        if (_hair is not null && hair == _hairdo)
        {
            return;
        }

        _hairdo = hair;
        _hair?.Destroy();
        _hair = Object.AddChild("Hair");
        _hair.Transform.SetParent(Object.Get<Skeleton>()!["Head"], keepWorld: false);
        _hair.Add<HairPiece>(h => (h.Style, h.Material, h.Behind) = (style, HairMaterial(), Object.Get<Worn>()?.Behind ?? 0f));
    }

    private Material HairMaterial()
    {
        var hair = PersonMaterials.Hair(_look);
        hair.Texture = World.Get<PeopleWorkshop>().Strands(_look) is { IsCompletedSuccessfully: true } strands ? strands.Result : null;
        return hair;
    }
}
