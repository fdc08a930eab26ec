/*
 * Keeps a wanted look and swaps it in once its parts are ready. Setting the look marks it stale
 * and asks PeopleWorkshop for the parts; OnFrame then calls Refresh until body, hair, paintings
 * and face are made and the graphics have preloaded them. Refresh ends by wearing the body,
 * shaping the bones and hanging the hair. Meanwhile an awaited person without a body may borrow
 * clothes and hair from a visible one. Attach must supply the renderer before anything can show,
 * and Finish does the whole path at once by waiting.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>
/// Shows a <see cref="People.Look"/> on its object's skeleton. A changed look is made on worker threads; until it is
/// ready the old one stays.
/// </summary>
public sealed class Person : Component
{
    private static readonly string[] TrunkBones = ["Hips", "Spine", "Spine1", "Spine2", "Spine3"];
    private static readonly string[] LegBones = ["UpLeg", "Leg"];
    private static readonly string[] ArmBones = ["Shoulder", "Arm", "ForeArm", "ForeArmRoll"];
    private static readonly string[] SkirtBones = ["SkirtFront", "SkirtBack", "SkirtHem"];

    private const float EarlyLookMetres = 15f;

    /// <summary>
    /// The size that ShapeBody last multiplied into the transform, kept so that it can be divided
    /// out again.
    /// </summary>
    private float _appliedScale = 1f;
    private Look _look = new();
    private bool _isStale = true;
    private bool _isUnderHat;
    /// <summary>
    /// True while borrowed clothes and hair are worn; the look stays stale meanwhile, so Refresh
    /// goes on trying.
    /// </summary>
    private bool _isMakeshift;
    private bool _isNear;
    private SkinnedMeshRenderer? _body;
    private SceneObject? _hair;
    private Look? _shownHair;
    /// <summary>
    /// Knows the cloth last put on here, by which Dress tells it from a texture that other code has
    /// set.
    /// </summary>
    private ClothGuard? _guard;
    private Arrival? _arrival;

    public Look Look
    {
        get => _look;
        set
        {
            // With the new accessories copied over, the two looks are equal only if nothing else
            // differs. This needs a visible look, because a stale one has yet to be built in full.
            bool isOnlyTrimmed = IsLookVisible && value == _look with { Accessories = value.Accessories };
            _look = value;
            if (isOnlyTrimmed)
            {
                Object.Get<Worn>()?.Follow(value);
                return;
            }

            MarkStale();
            if (_body is not null)
            {
                // Colours change at once on the present body, while new meshes and clothes have to
                // wait for Refresh.
                PersonMaterials.Color(_body.Materials, value);
            }

            RequestLook();
        }
    }

    public bool IsLookVisible => !_isStale;

    /// <summary>Makes this person's look before others. Until it is made, the person may wear somebody else's clothes and hair.</summary>
    public bool IsAwaited
    {
        get;
        set
        {
            field = value;
            RequestLook();
        }
    }

    /// <summary>
    /// Without a window people count as having appeared, so that nothing waits for meshes that
    /// nobody will see.
    /// </summary>
    public bool HasAppeared => _body?.Mesh is not null || !World.Get<Graphics>().HasWindow;

    /// <summary>
    /// Objects that aren't people pass too; only a person who hasn't appeared is refused.
    /// </summary>
    public static bool CanBeMet(SceneObject it) => it.Get<Person>() is not { HasAppeared: false };

    /// <summary>
    /// Without a skeleton or a head bone, a point one metre above the object's origin stands for
    /// the head.
    /// </summary>
    public static Vector3 HeadPosition(SceneObject who) => who.Get<Skeleton>()?["Head"]?.Position ?? who.Transform.Position + Vector3.UnitY;

    internal bool ShowsOwnFace => !_isStale || _isMakeshift;

    public BodyKind Kind { get; private set; }

    /// <summary>Body and clothes. The materials have the names COSTUME, SKIN, HAIR, FACE and MOUTH.</summary>
    public SkinnedMeshRenderer Body => _body!;

    internal void Attach(SkinnedMeshRenderer body)
    {
        _body = body;
        body.Materials = PersonMaterials.Body(_look, body.World.Get<PeopleWorkshop>().UnpaintedFace);
    }

    /// <summary>
    /// Hair under a hat is a style of its own: "X" becomes "X^". Requests, readiness checks and
    /// showing must all use this key, or they would wait for one style and hang another.
    /// </summary>
    private string HairKey => _isUnderHat ? _look.Hair + "^" : _look.Hair;

    internal void FitAccessories()
    {
        ShapeLegs();
        var worn = Object.Get<Worn>()!;
        _hair?.Get<HairPiece>()?.BackGapMetres = worn.BackDepthMetres;
        if (_isUnderHat != worn.CoversCrown)
        {
            // Stored before the request, because HairKey reads it. A second call with the same hat
            // then finds no difference and asks for nothing.
            _isUnderHat = worn.CoversCrown;
            MarkStale();
            RequestLook();
        }
    }

    /// <summary>
    /// A teacher with a height factor of 1.05 gets 1.12 * 1.05 = 1.176.
    /// </summary>
    internal static float ScaleOf(Look look, BodyKind kind) => (kind == BodyKind.Teacher ? 1.12f : 1f) * look.HeightFactor;

    /// <summary>Shows the look at once, however long making it takes.</summary>
    public void Finish()
    {
        RequestLook();
        var workshop = World.Get<PeopleWorkshop>();
        workshop.Finish();
        // The face depends on the kind of body, which is known only after the first wait. If it
        // isn't painted by then, a second wait covers the work begun since. Without a Face the
        // comparison is false and the step is skipped.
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
        // Repeats the request for a look that was set before the person had an object, when
        // RequestLook did nothing.
        RequestLook();
        Refresh();
    }

    protected override void OnFrame(float seconds)
    {
        if (_isStale)
        {
            AskEarlyIfNear();
            Refresh();
            // Others can walk through a person who can't be seen yet.
            Object.Get<CharacterBody>()?.IsPassable = !HasAppeared;
        }
    }

    protected override void OnLateFrame(float seconds)
    {
        // Runs only after Dress has made a guard, and looks the costume up anew because the list
        // of materials can be replaced.
        if (_guard is not null && _body!.Materials.Find(static m => m.Name == "COSTUME") is { } costume)
        {
            _guard.Check(costume);
        }
    }

    private void AskEarlyIfNear()
    {
        // Being near counts only while no awaited person still lacks their look, so those go
        // first. The flag is never cleared, so this person's later looks hurry as well.
        if (!_isNear && !HasAppeared && World.Get<Graphics>().Eye is { } eye && Vector3.Distance(eye, Transform.Position) < EarlyLookMetres
            && World.All<Person>().All(static p => p.IsLookVisible || !p.IsAwaited))
        {
            _isNear = true;
            RequestLook();
        }
    }

    private void MarkStale()
    {
        _isStale = true;
        // The preload was started for the previous look. Dropping it makes HasArrived begin
        // another one with the new parts.
        _arrival?.IsCancelled = true;
        _arrival = null;
    }

    private void RequestLook()
    {
        // The look can be set before the component has an object, and so no world to ask; OnWake
        // catches up on that.
        if (Object is not null)
        {
            World.Get<PeopleWorkshop>().Request(_look with { Hair = HairKey }, IsAwaited || _isNear);
        }
    }

    private void Refresh(bool isUrgent = false)
    {
        var workshop = World.Get<PeopleWorkshop>();
        var (body, hair, light) = (workshop.Body(_look.Outfit), workshop.Hair(HairKey), workshop.HairLight);
        // A look without paintings gives null tasks, which don't match the pattern and so don't
        // hold anything up.
        if (_body is null || !body.IsCompleted || !hair.IsCompleted || !light.IsCompleted
            || workshop.PaintedCloth(_look) is { IsCompleted: false } || workshop.PaintedHair(_look) is { IsCompleted: false })
        {
            ShowMakeshift(workshop);
            return;
        }

        // The order matters: the preload in HasArrived takes the face along, so it may start only
        // when the face is painted. An urgent call skips both checks and accepts a long frame.
        if (!isUrgent && (Object.Get<Face>()?.IsPainted(_look, body.Result.Kind) == false || !HasArrived(workshop)))
        {
            ShowMakeshift(workshop);
            return;
        }

        (_isStale, _isMakeshift) = (false, false);
        Wear(body.Result, Painted(body.Result), light.Result);
        ShowHair(HairKey);
        // Fitting accessories can mark the look stale again for other hair. The flag is therefore
        // cleared above; clearing it after this call would lose that request.
        Object.Get<Worn>()?.Follow(_look);
        Object.Get<Face>()?.Show();
    }

    /// <summary>Shows an awaited person with their own colours and face, but in the clothes and hair of somebody else.</summary>
    private void ShowMakeshift(PeopleWorkshop workshop)
    {
        // Only somebody with no body at all borrows, so an old look is never replaced by a
        // stranger's.
        if (!IsAwaited || _body?.Mesh is not null || World.All<Person>().FirstOrDefault(IsLike) is not { } model)
        {
            return;
        }

        var body = workshop.Body(model._look.Outfit);
        if (body.IsCompleted && Object.Get<Face>()?.IsPainted(_look, body.Result.Kind) != false)
        {
            _isMakeshift = true;
            // Reading the light doesn't wait here: the model is visible, and their own Refresh
            // needed the light to be complete.
            Wear(body.Result, body.Result, workshop.HairLight.Result);
            ShowHair(model.HairKey);
            // Forgetting the borrowed hair makes the next ShowHair build the person's own, even if
            // the style is the same.
            _shownHair = null;
            Object.Get<Face>()?.Show();
        }

        // The model must have the same kind of body. An unknown outfit counts as a girl's.
        bool IsLike(Person other) => other.IsLookVisible && other.Kind == (Wardrobe.Shared.Find(_look.Outfit)?.Kind ?? BodyKind.Girl);
    }

    private void Wear(DressedBody body, DressedBody painted, Texture light)
    {
        Object.Get<CharacterBody>()?.IsPassable = false;
        _body!.Mesh = body.Meshes[0];
        _body.CoarserMeshes = body.Meshes[1..];
        FinePeople.Apply(_body);
        Dress(painted);
        if (_body.Materials.Find(static m => m.Name == "HAIR") is { } scalp)
        {
            scalp.Texture ??= light;
        }

        // Set before ShapeBody, which takes the scale from it.
        Kind = body.Kind;
        ShapeBody();
    }

    private bool HasArrived(PeopleWorkshop workshop)
    {
        // Starts one preload for a look and keeps it over the following frames. While the workshop
        // is finishing, people appear without waiting for it.
        _arrival ??= Bring(Painted(workshop.Body(_look.Outfit).Result), workshop.Hair(HairKey).Result, workshop.HairLight.Result);
        return _arrival.IsReady || workshop.IsFinishing;
    }

    private Arrival Bring(DressedBody body, HairModel hair, Texture light)
    {
        // These materials are like the person's own ones, which still show the previous look.
        var materials = PersonMaterials.Body(_look, World.Get<PeopleWorkshop>().UnpaintedFace);
        var hairdo = PersonMaterials.Hair(_look);
        (materials[0].Texture, materials[2].Texture) = (body.Cloth, light);
        hairdo.Texture = World.Get<PeopleWorkshop>().PaintedHair(_look)?.Result ?? light;
        Object.Get<Face>()?.Paint(materials, _look, body.Kind);
        return World.Get<Graphics>().Preload(
            [.. body.Meshes.Select(m => (m, (IReadOnlyList<Material>)materials)), .. hair.Meshes.Select(m => (m, (IReadOnlyList<Material>)[hairdo]))],
            Object.Get<Skeleton>(),
            Transform);
    }

    /// <summary>Other code may scale the person as well, so the size is multiplied and not set.</summary>
    private void ShapeBody()
    {
        float size = ScaleOf(_look, Kind);
        // Example: a teacher of size 1.12 whom other code has doubled stands at 2.24. A new size
        // of 1 gives 2.24 * 1 / 1.12 = 2, so the doubling survives.
        Transform.LocalScale *= size / _appliedScale;
        _appliedScale = size;

        var bones = Object.Get<Skeleton>()!;
        bones["Head"]!.LocalScale = new Vector3(_look.HeadFactor);
        bones.Thicken("face", _look.Jaw switch { Jaw.Long => new(0.87f, 1.19f, 1f), Jaw.Pointed => new(0.63f, 1.04f, 0.97f), _ => Vector3.One });
        bones.Thicken("nose", _look.Nose switch { Nose.Snub => new(1.75f, 0.95f, 1.25f), Nose.Straight => new(1.2f, 1.25f, 1.25f), _ => Vector3.Zero });
        float wide = _look.BreadthFactor;
        foreach (string bone in TrunkBones)
        {
            bones.Thicken(bone, new Vector3(wide, 1f, wide));
        }

        foreach (string side in new[] { "Right", "Left" })
        {
            // An arm's bone lies along its X axis.
            Array.ForEach(ArmBones, bone => bones.Thicken(side + bone, new Vector3(1f, wide, wide)));
            Array.ForEach(SkirtBones, bone => bones.Thicken(side + bone, new Vector3(wide, 1f, wide)));
        }

        ShapeLegs();
    }

    /// <summary>
    /// Separate from ShapeBody because accessories can hide or reveal the legs without a new body.
    /// </summary>
    private void ShapeLegs()
    {
        bool hidden = Object.Get<Worn>()?.HidesLegs == true;
        var bones = Object.Get<Skeleton>()!;
        // Legs take half of the difference in breadth: a factor of 1.2 widens them by 1.1.
        float wide = (_look.BreadthFactor + 1f) / 2f;
        foreach (string side in new[] { "Right", "Left" })
        {
            Array.ForEach(LegBones, bone => bones.Thicken(side + bone, new Vector3(wide, 1f, wide)));
            bones[side + "UpLeg"]!.LocalScale = new Vector3(hidden ? 0.02f : 1f);
        }

        Object.Get<PlantedFeet>()?.Enabled = !hidden;
    }

    /// <summary>Wears a cloth that is being painted, until the look changes. The caller keeps it opaque with <see cref="OpaqueCloth"/>.</summary>
    internal void TryOn(Texture cloth)
    {
        // Texture and guard change together. With the old guard, Dress would take the tried cloth
        // for a foreign texture and leave it on when the look changes.
        if (_guard is { } guard && _body!.Materials.Find(static m => m.Name == "COSTUME") is { } costume && costume.Texture != cloth)
        {
            (costume.Texture, _guard) = (cloth, guard.With(cloth));
        }
    }

    /// <summary>
    /// Reading Result doesn't block, as Refresh has checked that the painted cloth is complete
    /// before this is called.
    /// </summary>
    private DressedBody Painted(DressedBody body) => World.Get<PeopleWorkshop>().PaintedCloth(_look) is { } cloth ? body with { Cloth = cloth.Result } : body;

    private void Dress(DressedBody body)
    {
        // Replaces only an empty texture or the cloth that was put on here, so a costume texture
        // set by other code stays.
        if (_body!.Materials.Find(static m => m.Name == "COSTUME") is { } costume
            && (costume.Texture is null || costume.Texture == _guard?.Cloth))
        {
            costume.Texture = body.Cloth;
        }

        _guard = new ClothGuard(body);
    }

    private void ShowHair(string style)
    {
        // Blanks what doesn't affect the hair, so that new clothes or accessories alone don't
        // rebuild it. A hat still counts, through the style.
        var hair = _look with { Outfit = "", ClothesPainting = "", Accessories = [], Hair = style };
        if (_hair is not null && hair == _shownHair)
        {
            return;
        }

        _shownHair = hair;
        _hair?.Destroy();
        _hair = Object.AddChild("Hair");
        _hair.Transform.SetParent(Object.Get<Skeleton>()!["Head"], keepWorld: false);
        // Style and material are set in the initializer because HairPiece needs them when it
        // wakes.
        _hair.Add<HairPiece>(h => (h.Style, h.Material, h.BackGapMetres) = (style, HairMaterial(), Object.Get<Worn>()?.BackDepthMetres ?? 0f));
    }

    private Material HairMaterial()
    {
        var hair = PersonMaterials.Hair(_look);
        // A makeshift can come here before the painted hair is ready. Null then lets HairPiece
        // fill in the common light texture.
        hair.Texture = World.Get<PeopleWorkshop>().PaintedHair(_look) is { IsCompletedSuccessfully: true } strands ? strands.Result : null;
        return hair;
    }
}
