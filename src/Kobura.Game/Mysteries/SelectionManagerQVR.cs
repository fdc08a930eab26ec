/*
 * Runs the search of one piece of furniture with a camera of its own. OnShown creates _eye and
 * aims it at the furniture; Observe puts a copy of a thing into a studio far below the scene, and
 * ShowHand moves the same camera there until PutBack destroys the copy and aims the camera back.
 * _held and _slot are set and cleared as a pair, and _held decides whether keys, stick and the
 * back button act on the thing. PutBack doesn't refresh the widgets, so its callers call Show
 * where the screen stays open.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Protocol.Mysteries;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.People;

namespace Kobura.Game.Mysteries;

/// <summary>Lets the player search a piece of furniture: open its doors and drawers, examine the things in it, and keep some of them.</summary>
[Screen("story-furniture")]
public sealed partial class SelectionManagerQVR : Screen
{
    internal const string LockedSound = "Door29_RattlingLockedDoor";

    private const int InHandLayer = 21;

    private const float SightStartMetres = 0.65f;

    private const float CameraRadiusMetres = 0.12f;

    private const float HiddenPeopleMetres = 1.7f;

    private const float LeastHeldDistanceMetres = 0.22f;

    private const float MostHeldDistanceMetres = 1.6f;

    private const float ZoomStepMetres = 0.1f;

    /// <summary>
    /// Turn takes pixels, so keys and stick divide their degrees by DegreesPerPixel: 15 / 0.45 is
    /// about 33.3 pixels, which Turn makes 15 degrees again.
    /// </summary>
    private const float DegreesPerPixel = 0.45f, DegreesPerKey = 15f, DegreesPerSecond = 120f;

    private const float InHandViewDegrees = 34f;

    private const float DrawerViewHeightMetres = 2f;

    private const float MostPinchedThicknessMetres = 0.024f;

    private const float FingerReachMetres = 0.022f;

    private const float LowerEdgeToleranceMetres = 0.006f;

    private static readonly Engagement Searching = new("searches", Bars.Hands, Bars.Walking | Bars.View | Bars.Spells | Bars.Dressing | Bars.Travelling);
    private static readonly Vector3 Studio = new(0f, -300f, 0f);

    private readonly List<MeshRenderer> _hiddenMeshes = [];
    private readonly HashSet<string> _unlocked = [];
    private Camera? _eye;
    private QVRJSONStoryModeItemSlot? _slot;
    private SceneObject? _held;
    private SceneObject? _room;
    private HoldingArm? _hand;
    /// <summary>
    /// Vertices of the copy in the space of _held, so they stay valid while it is turned and moved.
    /// </summary>
    private Vector3[] _surface = [];

    private float _heldMetres;
    private bool _isAsking;

    private bool _hasClosedOtherPart;
    private HudMode _hudModeBefore;

    public QVRStoryModeItemHoldings Furniture { get; set; } = null!;

    private static MysteryBook Book => MysteryBook.Instance;

    public void Observe(QVRJSONStoryModeItemSlot slot)
    {
        if (Furniture.ThingOf(slot) is not { } thing)
        {
            return;
        }

        // Runs after the check above, so a slot without an object leaves the present thing in
        // hand, and before _slot changes, because PutBack finds the former thing by the old key.
        PutBack();
        (_slot, _heldMetres) = (slot, Math.Clamp(slot.zoom, LeastHeldDistanceMetres, MostHeldDistanceMetres));
        _held = World.Create("InHand");
        _held.Transform.Position = Studio + (Vector3.UnitZ * _heldMetres);
        var copy = World.Spawn(thing.Template ?? "");
        copy.Transform.SetParent(_held.Transform, keepWorld: false);
        copy.Transform.LocalScale = thing.Transform.LocalScale;
        // Puts the middle of the copy at the origin of _held, the point it turns round. The bounds
        // are unscaled, hence the factor: a centre at Y 0.1 with scale 2 gives -0.2.
        copy.Transform.LocalPosition = -Lying.UnscaledBounds(copy).Center * thing.Transform.LocalScale;
        copy.Transform.LocalRotation = Quaternion.Identity;
        _held.Transform.Rotation = Angles.ToRotation(0f, 180f, 0f);
        _surface = [.. copy.AllBelow<MeshRenderer>().SelectMany(r => r.Mesh!.Positions.Select(p => _held.Transform.InversePoint(r.Transform.Point(p))))];
        Show(_held);

        thing.ActiveSelf = false;
        // At this point the original is hidden and the eye still looks at the furniture; ShowHand
        // moves the eye only afterwards.
        _room = Blurred.Show(_eye!, World.Create("BehindHand"), Studio, InHandViewDegrees);
        Show(_room);
        if (Avatar.Own(World)?.Object.Get<Person>() is { } person)
        {
            var hand = World.Create("HandOfPlayer");
            _hand = HoldingArm.Of(person, hand);
            Show(hand);
        }

        AudioManagerArchive.Instance.Play("Bag_03", 0.6f);
        ShowHand();
    }

    /// <summary>
    /// The slot is marked in the callback given to Tell, not at the click. The callback keeps the
    /// slot it started with, even if another is in hand by then.
    /// </summary>
    public void Investigate()
    {
        if (_slot is { } slot)
        {
            StoryLines.Tell(slot.jsonDialoguesQVR, () =>
            {
                Furniture.InvestigatedSlots.Add(slot);
                Book.Solve(slot.quest);
                Show();
            });
        }
    }

    public void Collect()
    {
        if (_slot is not { collectable: true } slot || _isAsking)
        {
            return;
        }

        // Set before Show, so that the rebuilt buttons are disabled until the reply. The thing and
        // its slot change only after a successful reply.
        _isAsking = true;
        Show();

        // "Book" owns the request, so that the answer is handled even if the player has closed this screen by then.
        WebApi.Ask(Book, "collectStoryThing", [new("id", $"{Furniture.qvrJSONStoryModeItem.id}"), new("key", slot.key)], reply =>
        {
            _isAsking = false;
            if (!reply.IsOk)
            {
                Interface.Notice(reply.Message.Length > 0 ? reply.Message : "The server can't be reached. It stays where it lies.", Roles.Failure);
                Show();

                // The server may have given the thing although its answer was lost, so the bag is loaded again.
                Book.LoadProgress(Book);
                return;
            }

            Furniture.ThingOf(slot)?.Destroy();
            slot.hasBeenCollected = true;
            Book.TakeKey(reply[2]);
            AudioManagerArchive.Instance.playAudioSucess();
            Interface.Notice($"You have \"{World.Interface.Language?.Invoke(reply[1]) ?? reply[1]}\" now. It is in your bag.", Roles.Success);
            // Another thing, or none, may be in hand when the reply arrives, and that one stays.
            if (_slot == slot)
            {
                PutBack();
            }

            Show();
        });
    }

    protected override void OnShown()
    {
        if (World.Interface.Screen<MapHud>() is { } hud)
        {
            (_hudModeBefore, hud.Mode) = (hud.Mode, HudMode.Hidden);
        }

        Engagements.Own?.Begin(Searching with { Ends = Close });
        _eye = World.Create("SearchCamera").Add<Camera>(c => c.Order = World.All<Camera>().Where(static o => o.Target is null).Max(static o => o.Order) + 1);
        LookAtFurniture();
        AudioManagerArchive.Instance.Play("Bag_01", 0.6f);
        Show();
    }

    protected override void OnHidden()
    {
        // PutBack aims the eye again and may hide more people, so it has to run before the meshes
        // are switched on and the eye is destroyed.
        PutBack();

        // Only parts that turn are closed; drawers that merely slide stay as the player left them.
        foreach (var door in Furniture.ListAnimationsDynamics.Where(static p => p.TurnDegrees != Vector3.Zero))
        {
            door.CloseDoor();
        }

        _hiddenMeshes.ForEach(static p => p.Enabled = true);
        if (World.Interface.Screen<MapHud>() is { } hud)
        {
            hud.Mode = _hudModeBefore;
        }

        _eye?.Object.Destroy();
        Engagements.Own?.End(Searching);
    }

    protected override void OnBack()
    {
        if (_held is null)
        {
            Close();
            return;
        }

        AudioManagerArchive.Instance.Play("Bag_02", 0.6f);
        PutBack();
        Show();
    }

    protected override void OnFrame(float seconds)
    {
        var stick = new Vector2(World.Input.Axis("PadLook.X"), -World.Input.Axis("PadLook.Y"));
        if (_held is not null && stick != Vector2.Zero)
        {
            Turn(stick * (DegreesPerSecond / DegreesPerPixel * seconds));
        }
    }

    protected override bool OnKey(KeyPress key)
    {
        if (_held is null)
        {
            return base.OnKey(key);
        }

        switch (key.Key)
        {
            case Key.A or Key.D:
                Turn(new(key.Key == Key.D ? DegreesPerKey / DegreesPerPixel : -DegreesPerKey / DegreesPerPixel, 0f));
                return true;
            case Key.W or Key.S:
                Turn(new(0f, key.Key == Key.S ? DegreesPerKey / DegreesPerPixel : -DegreesPerKey / DegreesPerPixel));
                return true;
            case Key.Q or Key.E or Key.PadLeftTrigger or Key.PadRightTrigger:
                Zoom(key.Key is Key.E or Key.PadRightTrigger ? -ZoomStepMetres : ZoomStepMetres);
                return true;
            default:
                return base.OnKey(key);
        }
    }

    private void Act(QVRJSONStoryModeItemAction action)
    {
        var part = Furniture.ListAnimationsDynamics.ElementAtOrDefault(action.position);
        _hasClosedOtherPart = false;
        switch (action.actualAction)
        {
            case QVRJSONStoryModeItemAction.Exit:
                Close();
                return;
            // Comes before the plain Open case, so a locked part stays shut: it rattles, the lock
            // is noted and the action's lines are told.
            case QVRJSONStoryModeItemAction.Open when Book.itsLockedForMe(action.lockedByID):
                AudioManagerArchive.Instance.Play(LockedSound);
                World.First<InitStuffForStoryModeQVR>()?.NoteLock(action);
                StoryLines.Tell(action.jsonDialoguesQVR ?? [], static () => { });
                break;
            case QVRJSONStoryModeItemAction.Open:
                // Add returns false for a known ID, so doors with the same lock give this notice
                // once.
                if (action.lockedByID.Length > 0 && _unlocked.Add(action.lockedByID))
                {
                    Interface.Notice($"The key fits: \"{World.Interface.Language?.Invoke(action.lockedByName) ?? action.lockedByName}\"", Roles.Success);
                }

                // Asked before OpenDoor, so that it tells what was open when the player chose;
                // Search shows the explanation.
                _hasClosedOtherPart = part?.PartsToClose.Any(static p => p.Opened) == true;
                part?.OpenDoor();
                break;
            case QVRJSONStoryModeItemAction.Close:
                part?.CloseDoor();
                break;
            default:
                World.Log.WarnOnce($"Should not happen {action.actualAction}");
                break;
        }

        Show();
    }

    private void LookAtFurniture()
    {
        var it = Furniture.Transform;
        var size = Bounds.Of(Furniture.Object);
        float high = size.Max.Y - it.Position.Y;
        var middle = it.Point(new(0f, Furniture.OpensUpwards ? 0.42f : high * 0.52f, 0.3f));
        var wide = size.Max - size.Min;
        // For a piece 2 m high and 1 m wide and deep this is max(1.55, 2.3, 1.25) = 2.3 m, which
        // puts the wished camera place 2.6 m in front of the origin.
        float away = MathF.Max(1.55f, MathF.Max(high * 1.15f, MathF.Max(wide.X, wide.Z) * 1.25f));

        // The panel covers the right side of the window, so the view is shifted.
        var aside = it.Right * -0.34f;
        var (front, at) = (it.Point(new(0f, MathF.Max(1.2f, high * 0.7f), SightStartMetres)),
            it.Point(new(0f, Furniture.OpensUpwards ? 1.9f : MathF.Max(Furniture.HasDrawers ? DrawerViewHeightMetres : 1.35f, high * 0.85f), 0.3f + away)) + aside);

        float wish = Vector3.Distance(front, at);
        // The free share of the way from front to the wished place: a wall after 1.2 of 2 m gives
        // 0.6.
        float part = World.Get<PhysicsWorld>().SphereCast(
            front, CameraRadiusMetres, at - front, out var wall, wish, Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc))
            ? wall.Distance / wish
            : 1f;
        at = Vector3.Lerp(front, at, part);
        // With a free way, adding aside once matches the shift already in the camera's place, so
        // the view stays parallel to the unshifted one. Near a wall the aim shifts further and the
        // view widens: a part of 0.6 gives a factor of 1.4 and 52 + 34 * 0.4 = 65.6 degrees.
        _eye!.Transform.SetPositionAndRotation(at, Angles.Look(middle - at + (aside * (2f - part))));
        (_eye.Layers, _eye.Background, _eye.FieldOfView) = (uint.MaxValue, null, 52f + (34f * (1f - part)));
        HidePeople(it.Point(new(0f, 0f, 1f)));
    }

    private void HidePeople(Vector3 before)
    {
        // The player's own avatar is hidden at any distance; OfType drops the null if there is
        // none.
        var people = World.FindAllTagged(AllStaticMemberVariable.Tag.RESPAWN)
            .Where(p => Vector3.Distance(p.Transform.Position, before) < HiddenPeopleMetres).Append(Avatar.Own(World)?.Object).OfType<SceneObject>();
        // Only meshes that are still on get recorded, so repeated calls add no duplicates and
        // OnHidden doesn't switch on what was off before the search.
        foreach (var part in people.SelectMany(static p => p.AllBelow<MeshRenderer>()).Where(static p => p.Enabled))
        {
            part.Enabled = false;
            _hiddenMeshes.Add(part);
        }
    }

    private void ShowHand()
    {
        _eye!.Transform.SetPositionAndRotation(Studio + (Vector3.UnitX * 0.06f), Quaternion.Identity);
        (_eye.Layers, _eye.Background, _eye.FieldOfView) = (1u << InHandLayer, Backdrop, InHandViewDegrees);
        World.Get<Graphics>().LeastScale = 2f;
        Hold();
        Show();
    }

    /// <summary>
    /// Reaches only children that exist now, so it has to be called after the tree is built; the
    /// camera in ShowHand draws no other layer.
    /// </summary>
    private static void Show(SceneObject held)
    {
        foreach (var part in held.Tree())
        {
            part.Layer = InHandLayer;
        }
    }

    private void Hold()
    {
        if (_held is not { Transform: var thing } || _hand is null || _surface.Length == 0)
        {
            return;
        }

        var all = Bounds.Of(Array.ConvertAll(_surface, thing.Point));
        // The hand goes to the middle of the lowest 6 mm of vertices, not of the whole thing, so a
        // tilted thing is held where it is lowest.
        var foot = Bounds.Of([.. _surface.Select(thing.Point).Where(p => p.Y < all.Min.Y + LowerEdgeToleranceMetres)]).Center;
        // A sheet 0.02 m thick along Z is pinched, with the hand 0.022 m above its lower edge; one
        // of 0.03 m rests on the hand at the edge itself.
        bool isThin = all.Size.Z < MostPinchedThicknessMetres;
        _hand.Hold(foot with { Y = all.Min.Y + (isThin ? FingerReachMetres : 0f) }, isThin);
    }

    private void PutBack()
    {
        if (_held is null)
        {
            return;
        }

        _held.Destroy();
        _room?.Destroy();
        _hand?.Object.Destroy();
        _hand = null;
        World.Get<Graphics>().LeastScale = 0f;
        // The original is sought by the slot's key, so _slot may only be cleared after this. If no
        // child has that name, nothing is switched on.
        if (Furniture.positions.SelectMany(static p => p.Children).FirstOrDefault(c => c.Name == _slot!.key) is { } thing)
        {
            thing.ActiveSelf = true;
        }

        (_held, _slot) = (null, null);
        LookAtFurniture();
    }

    private void Turn(Vector2 by)
    {
        if (_held is { } held)
        {
            // The new turn is multiplied from the left, so it acts about the world's axes: a
            // sideways drag of 100 pixels turns by 45 degrees about the upright axis, however the
            // thing lies. Normalizing keeps rounding errors from adding up.
            held.Transform.Rotation = Quaternion.Normalize(Angles.ToRotation(-by.Y * DegreesPerPixel, -by.X * DegreesPerPixel, 0f) * held.Transform.Rotation);
            Hold();
        }
    }

    private void Zoom(float by)
    {
        if (_held is { } held)
        {
            // Positive values move the thing away. From 0.25 m, a step of -0.1 would give 0.15 and
            // stops at 0.22.
            _heldMetres = Math.Clamp(_heldMetres + by, LeastHeldDistanceMetres, MostHeldDistanceMetres);
            held.Transform.Position = Studio + (Vector3.UnitZ * _heldMetres);
            Hold();
        }
    }
}
