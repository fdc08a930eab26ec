/*
 * Chooses and shows the painted eyes and mouth of a person. In each late frame the timers run
 * down, FollowTarget sets the gaze, and Show asks Pictures for two textures and puts those that
 * are ready on the materials. The look comes from an ordered expression or else from the animator;
 * bones, blinking and speech then override parts of it. Pictures arrive as tasks, so one may show
 * some frames after it was asked for.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>Pictures that other code puts on the materials FACE and MOUTH stay there.</summary>
public sealed class Face : Component
{
    private static readonly Mouth[] SpeechMouths = [Mouth.Small, Mouth.Open, Mouth.Round, Mouth.Small, Mouth.Calm, Mouth.Open, Mouth.Calm];

    private const float VisibleMotionMetres = 12f;

    private const float FineEyesMetres = 4f;

    /// <summary>
    /// The last picture that Put set here, by which it tells its own from one set by other code.
    /// </summary>
    private Texture? _shownEyes;
    private Texture? _shownMouth;
    private EyeState _askedEyes;
    private Task<Texture>? _eyePicture;
    private Expression _orderedExpression = Expression.Neutral;
    private float _orderedSeconds;
    private float _speechSeconds;
    /// <summary>
    /// Runs on below zero: a blink lasts from 0 to -0.14, then a new wait of 1.8 to 5.4 seconds is
    /// drawn.
    /// </summary>
    private float _secondsUntilBlink = 1f;
    private Vector2 _gaze;

    public static IEnumerable<string> Expressions => Expression.Names;

    public Func<Vector3>? GazeTarget { get; set; }

    public FaceParts BoneControlledParts { get; set; }

    /// <summary>
    /// With no viewer the face counts as infinitely far, so it neither blinks nor follows a target.
    /// </summary>
    private float ViewerMetres => World.Get<Graphics>().Eye is { } eye ? Vector3.Distance(eye, Transform.Position) : float.PositiveInfinity;

    public void ControlByBones()
    {
        // The bones must take the present look first, or the face would jump to whatever they
        // held.
        PutOnBones();
        BoneControlledParts = FaceParts.All;
    }

    /// <summary>Turns the bones to the face's present look, for code that reads the bones.</summary>
    public void PutOnBones()
    {
        foreach (var (bone, angles) in FaceBones.AnglesFor(CurrentExpression()))
        {
            Object.Get<Skeleton>()?[bone]?.LocalRotation = BodyJoint.Find(bone)!.Rotation(angles);
        }
    }

    /// <summary>Shows an expression for some seconds, or until the next call. "neutral" and unknown names only end the present one.</summary>
    public void Express(string name, float seconds = float.PositiveInfinity)
    {
        if (Expression.Find(name) is not { } found)
        {
            World.Log.WarnOnce($"There is no expression \"{name}\"");
            found = Expression.Neutral;
        }

        (_orderedExpression, _orderedSeconds) = (found, found == Expression.Neutral ? 0f : seconds);
    }

    public void Speak(float seconds) => _speechSeconds = seconds;

    protected override void OnLateFrame(float seconds)
    {
        _orderedSeconds -= seconds;
        _speechSeconds -= seconds;
        _secondsUntilBlink -= seconds;
        if (_secondsUntilBlink < -0.14f)
        {
            _secondsUntilBlink = 1.8f + ((float)World.Random.NextDouble() * 3.6f);
        }

        FollowTarget();
        Show();
    }

    internal void Show()
    {
        if (Object.Get<Person>() is { ShowsOwnFace: true } person)
        {
            var (eyes, mouth) = Pictures(person.Look, person.Kind);
            Put(person.Body.Materials, "FACE", eyes, ref _shownEyes);
            Put(person.Body.Materials, "MOUTH", mouth, ref _shownMouth);
        }
    }

    /// <summary>Whether the present expression is already painted for a look. Asks for missing pictures.</summary>
    internal bool IsPainted(Look look, BodyKind kind) => Pictures(look, kind) is { Eyes.IsCompleted: true, Mouth.IsCompleted: true };

    /// <summary>Puts the current pictures on the materials. It waits for them unless <see cref="IsPainted"/> is true.</summary>
    internal void Paint(List<Material> materials, Look look, BodyKind kind)
    {
        var (eyes, mouth) = Pictures(look, kind);
        materials.Find(static m => m.Name == "FACE")!.Texture = eyes.Result;
        materials.Find(static m => m.Name == "MOUTH")!.Texture = mouth.Result;
    }

    private (Task<Texture> Eyes, Task<Texture> Mouth) Pictures(Look look, BodyKind kind)
    {
        var now = CurrentExpression();

        // Distant faces don't blink, since each blink needs pictures of its own.
        float distance = ViewerMetres;
        bool isFar = distance > VisibleMotionMetres;
        // Eyes are at most 0.55 open in the first and last 0.03 seconds of a blink and shut in
        // between. Infinity sets no limit in the Min below.
        float blink = _secondsUntilBlink > 0f || isFar ? float.PositiveInfinity : _secondsUntilBlink is < -0.03f and > -0.11f ? 0f : 0.55f;

        var workshop = World.Get<PeopleWorkshop>();

        var brow = Color.Lerp(look.HairColor, Color.FromHex("#3A2A30"), look.Skin.ToHsv().Value > 0.7f ? 0.65f : 0.9f);
        // Eyes that are blinking or not fully open look straight ahead, which saves pictures,
        // unless the expression has a gaze of its own.
        var gaze = now.Gaze ?? (now.Open > 0.9f && blink > 1f && !isFar ? _gaze : Vector2.Zero);
        var left = new EyeLook(now.Open, gaze, now.BrowLift, now.BrowTilt);
        var right = now.IsRightEyeClosed ? left with { Open = 0f } : left;
        var (shown, lids) = (now.Mouth, now.Lids);
        if (BoneControlledParts != FaceParts.None && Object.Get<Skeleton>() is { } bones)
        {
            FaceBones.Read(bones, BoneControlledParts, ref right, ref left, ref shown, ref lids);
        }

        (right, left) = (right with { Open = MathF.Min(right.Open, blink) }, left with { Open = MathF.Min(left.Open, blink) });
        // With both eyes shut, their kind and painting are left out of the state, so that looks
        // differing just in these can share a picture.
        bool isOpen = right.Open > 0f || left.Open > 0f;
        // Speech overrides the mouth of both expression and bones, and changes it 7.5 times per
        // second.
        var mouth = _speechSeconds > 0f ? SpeechMouths[(int)(World.Time.Now * 7.5) % SpeechMouths.Length] : shown;
        var eyes = new EyeState(
            isOpen ? look.Eyes : default, brow, right, left, lids, now.Blush, kind == BodyKind.Girl,
            look.Face, look.Brows, look.Cheeks, isOpen ? look.EyePainting : "", distance < FineEyesMetres);
        // The task is kept while the state stays the same, so the workshop is asked for eyes only
        // on a change. A call with another look replaces it.
        if (_eyePicture is null || eyes != _askedEyes)
        {
            (_askedEyes, _eyePicture) = (eyes, workshop.Eyes(eyes));
        }

        return (_eyePicture, workshop.Mouth(mouth));
    }

    private Expression CurrentExpression() => _orderedSeconds > 0f ? _orderedExpression : MovementExpression();

    private void Put(List<Material> materials, string name, Task<Texture> picture, ref Texture? shown)
    {
        // Until the new picture is ready, the old one stays.
        if (!picture.IsCompletedSuccessfully)
        {
            return;
        }

        foreach (var material in materials)
        {
            if (material.Name == name)
            {
                // A picture from other code matches neither, so it is left in place and shown
                // isn't changed.
                bool isOurs = material.Texture == shown || material.Texture == World.Get<PeopleWorkshop>().UnpaintedFace;
                material.Texture = isOurs ? shown = picture.Result : material.Texture;
                return;
            }
        }
    }

    /// <summary>The eyes turn in steps, so that few pictures serve all directions.</summary>
    private void FollowTarget()
    {
        _gaze = Vector2.Zero;
        // A place watched by Attention goes before GazeTarget.
        if (ViewerMetres > VisibleMotionMetres || (Object.Get<Attention>()?.WatchedPlace ?? GazeTarget?.Invoke()) is not { } target || Object.Get<Skeleton>()?["face"] is not { } face)
        {
            return;
        }

        var way = Vector3.Normalize(face.InversePoint(target));
        // Targets more than about 78 degrees off straight ahead are ignored, and the eyes stay
        // centred.
        if (way.Z > 0.2f)
        {
            // This leaves five steps sideways and three up and down: an x of 0.4 becomes 0.64,
            // then 0.5.
            _gaze = new Vector2(Step(way.X * 1.6f, 2f), Step(way.Y * 1.8f, 1f));
        }

        static float Step(float value, float steps) => MathF.Round(Math.Clamp(value, -1f, 1f) * steps) / steps;
    }

    private Expression MovementExpression() => Object.Get<Animator>() is { } animator ? Expression.Of(animator.Value) : Expression.Neutral;
}
