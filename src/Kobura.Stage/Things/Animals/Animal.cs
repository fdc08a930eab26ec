/*
 * Gives a spawned animal its joints, animator and skinned body, then alternates between standing
 * and a random habit while it is idle. OnWake builds the skeleton and first asks for the meshes
 * and animations. OnFrame asks again until each has arrived, so the body may appear and the
 * animator may start on different frames. Pace read from the animator holds back habits while the
 * animal moves.
 */
using Kobura.Engine;
using Kobura.Stage.People;

namespace Kobura.Stage.Things;

/// <summary>Walks or runs while another component moves it. A worker makes the body, so it appears some frames after the spawn.</summary>
public sealed class Animal : Component
{
    private const float OutlineMetres = 0.0035f;

    private const float OutlineViewDistanceInBodyLengths = 6f;

    private const float MostOutlineViewDistanceMetres = 9f;

    private const float LimbReachInBodyLengths = 0.55f;

    private SkinnedMeshRenderer _body = null!;
    private Animator _animator = null!;
    private Mesh[]? _meshes;
    private bool _canMove;
    private float _secondsUntilChange;

    public bool CanIdle { get; set; } = true;

    public bool HasBody => _meshes is not null;

    public Bounds Bounds => _body.ModelledBounds;

    internal AnimalKind Kind { get; init; } = null!;

    public void Do(string habit) => _animator.Play(habit, blend: 0.35f);

    public void Stand() => _animator.Play(AnimalKind.MovingState, blend: 0.35f);

    protected override void OnWake()
    {
        var skeleton = Kind.Shape.Joints().Build(Object);
        _body = Object.AddChild("Body").Add<SkinnedMeshRenderer>(r =>
        {
            r.Skeleton = skeleton;
            r.Material = new Material(Kind.Name) { Outline = OutlineMetres, OutlineColor = PersonMaterials.LineColor(Kind.Shape.Fur) };
        });
        Object.Add<PaceMeter>();
        _animator = Object.Add<Animator>(a => (a.Controller, a.Enabled) = (Kind.Animations, IsPrepared()));
        _secondsUntilChange = 1f + (World.Random.NextSingle() * 4f);
        TryShow();
    }

    protected override void OnFrame(float seconds)
    {
        TryShow();
        // _canMove latches, so the animator is switched once only. Whoever adds a ClipPlayer
        // before that moment keeps control of the bones when the animations arrive.
        if (!_canMove && IsPrepared())
        {
            // A ClipPlayer moves the bones instead of the animator.
            _canMove = true;
            _animator.Enabled = Object.Get<ClipPlayer>() is null;
        }

        // The countdown goes on below zero while the animal walks or CanIdle is false, so a habit
        // can begin in the first frame that allows it.
        _secondsUntilChange -= seconds;
        if (!CanIdle || _secondsUntilChange > 0f || _animator.GetFloat(PaceMeter.Pace) > 0.1f)
        {
            return;
        }

        bool stands = _animator.StateName() == AnimalKind.MovingState;
        // The new time is for the state about to begin: a habit lasts 2 to 5 seconds, and standing
        // 5 to 12.
        _secondsUntilChange = stands ? 5f + (World.Random.NextSingle() * 7f) : 2f + (World.Random.NextSingle() * 3f);
        if (stands)
        {
            Do(Kind.Habits[World.Random.Next(Kind.Habits.Count)]);
        }
        else
        {
            Stand();
        }
    }

    private bool IsPrepared()
    {
        var work = Kind.Prepare();
        // Without a window the caller blocks until the work ends, so the animator is enabled
        // already in OnWake.
        if (!World.Get<Graphics>().HasWindow)
        {
            work.Wait();
        }

        return work.IsCompleted;
    }

    private void TryShow()
    {
        // The workshop may use the kind after this animal is gone.
        var kind = Kind;
        if (_meshes is null && World.Get<PeopleWorkshop>()
            .Meshes(kind.Name, () => kind.Shape.Make().ToMeshes(kind.Name), hurries: true) is { IsCompletedSuccessfully: true, Result: var made })
        {
            _meshes = made;
            (_body.Mesh, _body.CoarserMeshes, _body.ReachMetres) = (made[0], made[1..], made[0].Bounds.Size.Length() * LimbReachInBodyLengths);
            // A diagonal of 0.5 m at scale 2 gives 6 m; at scale 4 it would give 12 m, so the
            // limit of 9 m applies. The scale is read once, when the meshes arrive.
            _body.Material.OutlineReachMetres = MathF.Min(MostOutlineViewDistanceMetres, made[0].Bounds.Size.Length() * Transform.WorldScale.Y * OutlineViewDistanceInBodyLengths);
        }
    }
}
