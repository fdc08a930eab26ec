/*
 * Lets a player add, choose, copy, change and remove things on the map's BuildingGround, seen from
 * behind the avatar or from above. New things pass through a search for a free, allowed place
 * before the ground takes them. Most edits go to the ground first and then to Editing.Note as a
 * pair of actions, undo before redo. Those actions look the ground up again by property, because
 * it may be gone when they run. Each frame closes the screen if the ground has vanished, and
 * reports changes by comparing version numbers.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Builder;

/// <summary>Places things on the ground of a map and changes them.</summary>
[Screen("builder")]
public sealed partial class BuilderScreen : EditScreen
{
    /// <summary>
    /// Counted from the avatar to the near edge of the thing: half its width is added, so one 1 m
    /// wide stands 3.9 m away.
    /// </summary>
    private const float PlacingDistanceMetres = 3.4f;

    private const float FloorSearchMetres = 200f;

    /// <summary>
    /// If a wall is closer than the wished distance, the thing may move in to this distance plus
    /// half its width; nearer than that, other directions are tried.
    /// </summary>
    private const float LeastPlacingDistanceMetres = 1f;

    private const float SideOffsetMetres = 1.8f;

    private const float ThingGapMetres = 1.2f;

    private const float ChestHeightMetres = 1.1f, WallSearchBandMetres = 0.8f;

    /// <summary>
    /// The box tested for walls is 15% narrower than the thing, so a slight touch at the edge
    /// doesn't rule out a place.
    /// </summary>
    private const float WallFreeWidthShare = 0.85f;

    private const float SeatHeightMetres = 0.35f;

    private static readonly int SolidLayers = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc);

    /// <summary>
    /// Small turns come first and alternate between the sides, so the thing ends up as near to the
    /// line of sight as possible; straight behind is the last resort.
    /// </summary>
    private static readonly float[] SearchDegrees = [20f, -20f, 40f, -40f, 65f, -65f, 90f, -90f, 180f];

    /// <summary>
    /// Larger turns swing the camera too: 20 degrees doesn't, 40 does.
    /// </summary>
    private const float VisibleDegrees = 30f;

    private const float ObstacleSkipMetres = 0.1f;

    private const int MostFittingTries = 40;
    private const string NoRoom = "There isn't enough room here. Go nearer to the middle";

    private const float ObstructionOpacity = 0.2f;

    /// <summary>
    /// Testing each nearby thing against the corners of the chosen one is too much for every frame,
    /// so it runs about four times a second.
    /// </summary>
    private const float ObstructionCheckSeconds = 0.25f;

    private const float ObstructionSearchMetres = 12f;

    private const float HighestSurfaceMetres = 1.6f;

    internal static readonly Engagement Arranging = new("arranges things", Bars.Hands, Bars.Hands);

    private static readonly Engagement Overlooking = new("looks from above", Bars.None, Bars.Walking);

    /// <summary>
    /// Null while the view is at the avatar. Placing, copying and fading all branch on this, so it
    /// must match the real view.
    /// </summary>
    private EyeAbove? _above;
    private int _version;
    private float _secondsToObstructionCheck;

    public event Action? Changed;

    /// <summary>
    /// Takes effect in OnBuilt, so set it before the screen is built. LookFromAbove clears it, and
    /// later switches then start near the avatar instead of at the ground's origin.
    /// </summary>
    public bool BeginsAbove { get; set; }

    protected override Camera? Eye => _above?.Camera ?? base.Eye;

    /// <summary>Null once the player has left the map.</summary>
    public BuildingGround? Ground => World.First<BuildingGround>();

    protected override Widget? FirstFocus => _page.Tree().FirstOrDefault(static w => w is { CanFocus: true, IsUsable: true, IsShown: true, IsSecondary: false });

    private BuilderMemory Memory => World.Get<BuilderMemory>();

    /// <summary>
    /// Fetched from the ground by id each time, because edits replace the record; a stored copy
    /// would hold the old form.
    /// </summary>
    private PlacedThing? Chosen => Editing.Chosen is EditedThing { Exists: true } it ? it.Ground.Things[it.Id] : null;

    protected override void OnBuilt()
    {
        ShowPage(0);
        ShowChosen();
        if (BeginsAbove)
        {
            LookFromAbove();
        }
    }

    protected override void OnShown()
    {
        base.OnShown();
        // The engagement closes the screen when something else ends it, so the avatar's hands and
        // the screen stay in step.
        Engagements.Own?.Begin(Arranging with { Ends = Close });
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        ReturnToAvatar();
        // Walking through walls is switched off with the screen, or the player would keep it in
        // ordinary play.
        Avatar.Own(World)?.Object.Get<CharacterBody>()?.IsNoClip = false;
        Engagements.Own?.End(Arranging);
    }

    protected override void OnFrame(float seconds)
    {
        // The player can leave the map with the screen open; nothing below works without a ground.
        if (Ground is not { } ground)
        {
            Close();
            return;
        }

        base.OnFrame(seconds);
        _secondsToObstructionCheck -= seconds;
        if (_secondsToObstructionCheck <= 0f)
        {
            _secondsToObstructionCheck = ObstructionCheckSeconds;
            FadeObstructions();
        }

        _bar.Follow(Chosen?.Kind.Text ?? "", seconds);
        // Catches changes from any source, not just this screen, and raises one event per frame
        // however many there were.
        if (_version != ground.Version)
        {
            _version = ground.Version;
            Changed?.Invoke();
        }

        if (World.Input.WasPressed("Build"))
        {
            Close();
        }
    }

    public void Add(ThingKind kind, Pattern? pattern)
    {
        // If the chosen thing is already of this kind and accepts the pattern, it is changed and
        // no new one is placed.
        if (Chosen?.Kind == kind && Editing.Lay(pattern))
        {
            TakeInHand();
            return;
        }

        if (Ground is not { } ground || Avatar.Own(World)?.Transform is not { } avatar)
        {
            return;
        }

        var way = Eye?.Transform.Forward ?? avatar.Forward;
        Editing.Choose(null);
        float half = Memory.HalfWidthOf(kind);
        (way, float far) = FreeDirection(avatar, Vector3.Normalize(way with { Y = 0f }), half);
        var aside = Vector3.Cross(Vector3.UnitY, way);

        // From above, the player points at the exact spot, so only half a width is demanded and
        // things may stand closer.
        float apart = _above is null ? ThingGapMetres + half : half;
        var place = Spot(avatar, way, far) + (_above is null ? aside * SideOffsetMetres : Vector3.Zero);
        var first = place;
        // Tries spots until none of the things is too near. With a width of 0.8 m the step is 1.6
        // m: i = 1 goes one step aside, 2 one step ahead, 3 ahead and aside, 4 two steps ahead.
        for (int i = 1; ground.Things.Any(t => Vector3.Distance(t.Form.Place + ground.Transform.Position, place) < apart); i++)
        {
            // New things stand in rows of two, so that all of them stay in view.
            place = first + (((aside * (i % 2)) + (way * (i / 2))) * (ThingGapMetres + half));
        }

        // Drops the thing onto whatever is below, such as a floor or a table. The ray starts 1.6 m
        // above the spot and reaches as far below it, so higher surfaces like ceilings are missed.
        var above = place + (Vector3.UnitY * HighestSurfaceMetres);
        // From above, the spot can lie higher than the ground, so the ray is lengthened by that
        // height to reach it still.
        float down = (2f * HighestSurfaceMetres) + (_above is null ? 0f : MathF.Max(0f, place.Y - ground.Transform.Position.Y));
        place = World.Get<PhysicsWorld>().Raycast(above, -Vector3.UnitY, out var hit, down) && hit.Collider is not CharacterBody ? hit.Point : place;
        // The foot height is negative or 0, so subtracting it raises things with their origin in
        // the middle: -0.5 lifts by 0.5 m. The thing faces back along the view, towards the
        // player.
        TakeNewInHand(ground.Place(kind, place - (Vector3.UnitY * Memory.FootHeightOf(kind)), Angles.Look(-way), pattern));
    }

    /// <summary>Builds a house, or a ruin in place of the player's last one. Only pieces of ruins have numbers.</summary>
    public void Build(IReadOnlyList<HousePiece> things)
    {
        if (Ground is not { } ground || Avatar.Own(World)?.Transform is not { } avatar)
        {
            return;
        }

        var way = Eye?.Transform.Forward ?? avatar.Forward;
        // A house is turned to the nearest quarter turn of the view, so a view of 130 degrees
        // gives 90. Places and turns are rotated together to keep the pieces joined. Ruins and the
        // view from above keep the given direction.
        if (_above is null && things.All(static t => t.Number is null))
        {
            var turn = Angles.ToRotation(0f, MathF.Round(Angles.FromRotation(Angles.Look(way with { Y = 0f })).Y / 90f) * 90f, 0f);
            things = [.. things.Select(t => t with { Form = t.Form with { Place = Vector3.Transform(t.Form.Place, turn), Turn = turn * t.Form.Turn } })];
        }

        // The distance grows with the piece farthest from the origin, so the building doesn't
        // surround the avatar: 5 m gives 8.4 m. The list must not be empty, as Max needs a value.
        // The result is relative to the ground, as places of things are.
        var start = Spot(avatar, Vector3.Normalize(way with { Y = 0f }), PlacingDistanceMetres + things.Max(static t => (t.Form.Place with { Y = 0f }).Length())) with
        {
            Y = avatar.Position.Y,
        } - ground.Transform.Position;
        if (FittingStart(ground, [.. things.Select(static t => t.Form.Place)], start) is not { } fitting)
        {
            Interface.Notice(NoRoom, Roles.Failure);
            return;
        }

        // The start was pushed back inside the allowed area, perhaps out of sight, so the camera
        // turns to where the building really goes.
        if (_above is null && fitting != start)
        {
            World.First<FollowCamera>()?.SwingTo(Angles.FromRotation(Angles.Look((ground.Transform.Position + fitting - avatar.Position) with { Y = 0f })).Y);
        }

        start = fitting;

        // A ruin replaces only the player's own numbered pieces; a house has no numbers and
        // replaces nothing.
        PlacedThing[] before = things.Any(static t => t.Number is not null) ? [.. ground.Things.Where(t => t.Number is not null && ground.IsMine(t))] : [];
        // Pieces about to be replaced free their places, so they are subtracted: 90 things with 20
        // replaced by 25 make 95.
        if (ground.Things.Count - before.Length + things.Count > PlacedThings.MostThings)
        {
            Interface.Notice("There is no room for one more", Roles.Failure);
            return;
        }

        Editing.Choose(null);
        PlacedThing[] all =
        [
            .. things.Select(t => new PlacedThing(PlacedThing.NewId(), t.Kind, t.Form with { Place = start + t.Form.Place, Pattern = null }, ground.OwnAccount)
            {
                Pattern = t.Form.Pattern, Number = t.Number,
            }),
        ];
        // Takes the old pieces away before bringing the new ones, so the limit isn't passed in
        // between. Undo is the same swap with the sides exchanged.
        Swap(before, all);
        Editing.Note(() => Swap(all, before), () => Swap(before, all));

        void Swap(PlacedThing[] gone, PlacedThing[] come)
        {
            Ground?.TakeAway(gone.Select(static t => t.Id));
            Ground?.Bring(come);
        }
    }

    /// <summary>
    /// Finds a start at which each piece lies in the allowed area, moving all of them together so
    /// the shape stays. Null means that none was found within the tries.
    /// </summary>
    private static Vector3? FittingStart(BuildingGround ground, Vector3[] things, Vector3 start)
    {
        for (int i = 0; i < MostFittingTries; i++)
        {
            // The correction of the piece that is farthest out; zero means that all fit. A piece 2
            // m outside moves the start by 2.01 m, the extra centimetre keeping it off the very
            // edge. Moving one side in can push another out, hence the repeats.
            var off = things.Select(t => ground.AllowedPlaceNear(start + t) - (start + t)).MaxBy(static o => o.LengthSquared());
            if (off == Vector3.Zero)
            {
                return start;
            }

            start += off + (Vector3.Normalize(off) * 0.01f);
        }

        return null;
    }

    /// <summary>Looks for a direction without walls, and turns the view there if the new thing would be out of sight.</summary>
    private (Vector3 Way, float Far) FreeDirection(Transform avatar, Vector3 way, float half)
    {
        float wish = PlacingDistanceMetres + half, far = _above is null ? Room(way) : wish;
        // From above the spot is chosen by the view, so walls don't matter. Otherwise the wished
        // direction wins, even with a shortened distance.
        if (_above is not null || (far >= LeastPlacingDistanceMetres + half && IsFree(way, far)))
        {
            return (way, far);
        }

        foreach (float turn in SearchDegrees)
        {
            var other = Vector3.Transform(way, Angles.ToRotation(0f, turn, 0f));
            // The exact comparison is meant: Room returns wish itself unless a wall cuts it short,
            // so other directions must offer the full distance.
            if (Room(other) == wish && IsFree(other, wish))
            {
                if (MathF.Abs(turn) > VisibleDegrees)
                {
                    World.First<FollowCamera>()?.SwingTo(Angles.FromRotation(Angles.Look(other)).Y);
                }

                return (other, wish);
            }
        }

        // Nothing was free, so the first direction is kept, at the wall's distance if that is
        // enough and otherwise at the full one.
        return (way, far >= LeastPlacingDistanceMetres + half ? far : wish);

        // A bench on the way could hide the thing.
        bool IsFree(Vector3 to, float at)
        {
            var physics = World.Get<PhysicsWorld>();
            // Includes the same side offset as in Add, so the test is made where the thing will
            // really stand.
            var way = (to * at) + (Vector3.Cross(Vector3.UnitY, to) * SideOffsetMetres);
            var middle = avatar.Position + way + (Vector3.UnitY * ChestHeightMetres);
            // A low ray finds furniture that the box at chest height would pass over.
            if (physics.Raycast(avatar.Position + (Vector3.UnitY * SeatHeightMetres), way, out var hit, way.Length(), SolidLayers) && IsWall(hit.Collider!))
            {
                return false;
            }

            List<Collider> met = [];
            physics.OverlapBox(middle, new Vector3(2f * half * WallFreeWidthShare, WallSearchBandMetres, 2f * half * WallFreeWidthShare), Angles.Look(to), met);
            return !met.Exists(IsWall);
        }

        // Characters and things on the building ground don't count as walls: the first move away,
        // and Add steps round the second.
        static bool IsWall(Collider it) => it is not CharacterBody && it.Object.GetAbove<BuildingGround>() is null;

        // Measures the distance to the nearest wall, less half the width: a wall at 3 m leaves 2.5
        // m for a thing 1 m wide. Without one it returns wish.
        float Room(Vector3 to)
        {
            float gone = 0f;
            while (gone < wish + half
                && World.Get<PhysicsWorld>().Raycast(avatar.Position + (Vector3.UnitY * ChestHeightMetres) + (to * gone), to, out var hit, wish + half - gone))
            {
                gone += hit.Distance;
                if (IsWall(hit.Collider!))
                {
                    return MathF.Min(wish, gone - half);
                }

                // Starts the next ray just behind an obstacle that isn't a wall; from the same
                // point it could hit it again forever.
                gone += ObstacleSkipMetres;
            }

            return wish;
        }
    }

    /// <summary>
    /// From above, the middle of the view is the spot, and both direction and distance are ignored.
    /// </summary>
    private Vector3 Spot(Transform avatar, Vector3 way, float far) => _above?.Middle ?? (avatar.Position + (way * far));

    protected override void Remove()
    {
        if (Chosen is { } thing)
        {
            Remove(thing);
        }
    }

    internal void Remove(PlacedThing thing)
    {
        // The choice is dropped before the thing goes, so no tool keeps working on something that
        // is gone.
        Editing.Choose(null);
        TakeAway(thing.Id);
        Editing.Note(() => thing = Bring(thing), () => TakeAway(thing.Id));
    }

    internal void BringOwnThingsHere()
    {
        if (Ground is not { } ground || Avatar.Own(World)?.Transform is not { } avatar
            || ground.Things.Where(ground.IsMine).ToArray() is not { Length: > 0 } before)
        {
            return;
        }

        var (low, high) = before.Aggregate(
            (before[0].Form.Place, before[0].Form.Place), static (box, t) => (Vector3.Min(box.Item1, t.Form.Place), Vector3.Max(box.Item2, t.Form.Place)));
        // The shift that puts the middle of the box around the player's things at the avatar, with
        // its lowest point at the avatar's height.
        var way = avatar.Position - ground.Transform.Position - (((low + high) / 2f) with { Y = low.Y });
        if (FittingStart(ground, [.. before.Select(static t => t.Form.Place)], way) is not { } fitting)
        {
            Interface.Notice(NoRoom, Roles.Failure);
            return;
        }

        PlacedThing[] after = [.. before.Select(t => t with { Form = t.Form with { Place = t.Form.Place + fitting } })];
        Editing.Choose(null);
        // The copies keep their ids, so undo and redo bring either set of places for the same
        // things.
        ground.Bring(after);
        Editing.Note(() => Ground?.Bring(before), () => Ground?.Bring(after));
    }

    private void ToggleCollisions()
    {
        if (Avatar.Own(World)?.Object.Get<CharacterBody>() is { } body)
        {
            body.IsNoClip = !body.IsNoClip;
            Interface.Notice(body.IsNoClip ? "Now you walk through everything" : "Walls and floors hold you again");
        }
    }

    internal void Clear(bool onlyStrangers)
    {
        if (Ground is { } ground)
        {
            Editing.Choose(null);
            // Listed in full before removal, because the ground's list changes and undo needs the
            // removed records. Things the player may not change are left out in either mode.
            PlacedThing[] all = [.. ground.Things.Where(t => ground.MayChange(t) && (!onlyStrangers || ground.IsStrangers(t)))];
            ground.TakeAway(all.Select(static t => t.Id));
            Editing.Note(() => Ground?.Bring(all), () => Ground?.TakeAway(all.Select(static t => t.Id)));
        }
    }

    internal void Choose(PlacedThing thing)
    {
        Editing.Choose(new EditedThing(Ground!, thing.Id));
        TakeInHand();
    }

    protected override IEditable? Pick(Vector3 from, Vector3 way) =>
        NearestOnRay(from, way, t => Ground!.MayChange(t)) is { } thing ? new EditedThing(Ground!, thing.Id) : null;

    /// <summary>
    /// Searches again without asking for permission: a hit now means that there is a thing which
    /// belongs to somebody else.
    /// </summary>
    protected override void Miss(Vector3 from, Vector3 way)
    {
        if (NearestOnRay(from, way, static _ => true) is not null)
        {
            Interface.Notice("Somebody else has placed this. Only they and the host can change it");
        }
    }

    private PlacedThing? NearestOnRay(Vector3 from, Vector3 way, Func<PlacedThing, bool> counts)
    {
        PlacedThing? best = null;
        float least = float.MaxValue;
        foreach (var thing in Ground?.Things ?? [])
        {
            // Keeps the nearest thing that the ray meets and that counts. Things without an object
            // in the world are passed over, and one that doesn't count doesn't hide those behind
            // it.
            if (Ground!.ObjectOf(thing.Id) is { } it && Bounds.Of(it).Meets(from, way) is { } distance && distance < least && counts(thing))
            {
                (best, least) = (thing, distance);
            }
        }

        return best;
    }

    /// <summary>
    /// Null means that the ground took nothing more. Otherwise the thing is chosen with the move
    /// tool ready, and the placing is noted so it can be undone.
    /// </summary>
    private void TakeNewInHand(PlacedThing? thing)
    {
        if (thing is null)
        {
            Interface.Notice("There is no room for one more", Roles.Failure);
            return;
        }

        AudioManagerArchive.Instance.playAudioClick();
        Choose(thing);

        Editing.Use(EditTools.Move);
        Editing.Note(() => TakeAway(thing.Id), () => thing = Bring(thing));
    }

    private void Copy()
    {
        if (Chosen is { } thing && Ground is { } ground && ground.ObjectOf(thing.Id) is { } it)
        {
            // The widest mesh times the thing's own scale, so the copy stands right beside it: 1.2
            // m at scale 2 moves it 2.4 m. At least 0.1 m keeps flat things apart.
            float wide = it.AllBelow<MeshRenderer>().Where(static r => r.Mesh is not null).Max(static r => r.Mesh!.Bounds.Size.X) * MathF.Abs(thing.Form.Size.X);
            var aside = Vector3.Transform(Vector3.UnitX, thing.Form.Turn) * MathF.Max(0.1f, MathF.Round(wide, 2));
            // Finishes an open edit first, so the note for the copy comes after it.
            Editing.Settle();
            _above?.Move(aside);
            // Gets its own id, and no number, so that building a new ruin doesn't take the copy
            // away.
            TakeNewInHand(ground.Place(thing with { Id = PlacedThing.NewId(), Number = null, Form = thing.Form with { Place = thing.Form.Place + aside } }));
        }
    }

    private void LookFromAbove()
    {
        if (_above is null && Ground is { } ground && Avatar.Own(World)?.Object is { } avatar)
        {
            _above = World.Create("EyeAbove").Add<EyeAbove>(e => e.Ground = ground);
            // Uses base.Eye for the direction, because Eye already gives the new camera once
            // _above is set. The start is kept within the allowed area, even if the avatar stands
            // outside it.
            _above.LookAt(
                ground.Transform.Position + (BeginsAbove ? Vector3.Zero : ground.AllowedPlaceNear(avatar.Transform.Position - ground.Transform.Position)),
                Angles.FromRotation(base.Eye?.Transform.Rotation ?? avatar.Transform.Rotation).Y);
            BeginsAbove = false;
            // If another engagement ends this one, the view goes back to the avatar.
            Engagements.Own?.Begin(Overlooking with { Ends = ReturnToAvatar });
        }
    }

    private void FadeObstructions()
    {
        var inHand = Chosen is { } thing && _above is not null ? Ground!.ObjectOf(thing.Id) : null;
        Vector3[] seen = inHand is null ? [] : [.. Corners(Bounds.Of(inHand))];
        foreach (var other in Ground?.Things ?? [])
        {
            // Things that already have a Fading are asked again even when far away or when nothing
            // is in hand, or they would stay faint.
            if (Ground!.ObjectOf(other.Id) is { } it && (it.Get<Fading>() is not null || (inHand is not null && Vector3.Distance(other.Form.Place, Chosen!.Form.Place) < ObstructionSearchMetres)))
            {
                var (box, eye) = (Bounds.Of(it), _above?.Transform.Position ?? default);
                // A thing hides the chosen one if its box lies between the eye and at least one of
                // the tested corners.
                bool hides = it != inHand && Array.Exists(seen, at => box.Meets(eye, Vector3.Normalize(at - eye)) is { } far && far < Vector3.Distance(eye, at));
                Fading.Ask(it, this, hides ? ObstructionOpacity : 1f);
            }
        }

        // Takes the heights of the middle and the top, not the foot, so low things in front of the
        // base don't count.
        static IEnumerable<Vector3> Corners(Bounds box) => from x in new[] { box.Min.X, box.Max.X } from y in new[] { box.Center.Y, box.Max.Y } from z in new[] { box.Min.Z, box.Max.Z }
            select new Vector3(x, y, z);
    }

    private void ReturnToAvatar()
    {
        if (_above is { } above)
        {
            // Cleared first, for two reasons: FadeObstructions then sees no view from above and
            // makes all things solid again, and a repeated call finds nothing left to end.
            _above = null;
            FadeObstructions();
            above.Object.Destroy();
            Engagements.Own?.End(Overlooking);
        }
    }

    private void ToggleView() => (_above is null ? (Action)LookFromAbove : ReturnToAvatar)();

    private void MoveHere() => _bar.Change(f => Avatar.Own(World)?.Object is { } avatar ? f with { Place = avatar.Transform.Position } : f);

    private void Change(Func<PlacedThing, PlacedThing> change)
    {
        // An unfinished edit is settled before the thing is read, so the change builds on its
        // latest form and undo returns to that.
        Editing.Settle();
        if (Chosen is { } before && Ground is { } ground)
        {
            var after = change(before);
            ground.Put(after);
            Editing.Note(() => Bring(before), () => Bring(after));
        }
    }

    private void ChoosePhoto()
    {
        // Photos for this kind are kept by frame id in OwnFrames, outside the thing's record, so
        // the ground must be told to redraw it. Other frames carry the photo in the record and go
        // through Change, with undo.
        if (Chosen is { Kind.Name: ThingKind.OwnFrame } frame)
        {
            Interface.Open<OwnFrameMenu>(menu => menu.Hang = photo =>
            {
                World.Get<OwnFrames>().Hang(frame.Id, photo);
                Ground?.Refresh(frame.Id);
            });
            return;
        }

        Interface.Open<FrameMenu>(menu => menu.Hang = photo => Change(t => t with { Photo = photo }));
    }

    private void TakeAway(string id) => Ground?.TakeAway(id);

    /// <summary>
    /// Puts a thing on the ground and chooses it only if the ground accepted it. Returns the record
    /// it was given, so undo actions can store it for the next step.
    /// </summary>
    private PlacedThing Bring(PlacedThing thing)
    {
        if (Ground?.Put(thing) == true)
        {
            Choose(thing);
        }

        return thing;
    }
}
