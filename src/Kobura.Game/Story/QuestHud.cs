using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Story.Photos;

namespace Kobura.Game.Story;

/// <summary>Reminds the player of what there is to do, at the side of a map, and shows the way for one of the quests.</summary>
[PartOf(Home.Map)]
[Screen("quest-hud")]
public sealed partial class QuestHud : Screen
{
    private const int Most = 3;
    private const float LookEvery = 0.5f;
    private const float Arrived = 2.5f, There = 0.8f;

    // What the way sign leaves free of the window: the clock and menu at the top, hints and actions at the bottom.
    private static readonly Edges Edge = new(52f, 110f, 52f, 165f);

    // A corner as near as that is as good as passed.
    private const float Passed = 1.5f;

    // Somebody that near needs no way if one sees them.
    private const float InSight = 8f;
    private const float Storey = 1.5f;

    // From a door post to the middle of its door, and a step.
    private const float AtDoor = 1.3f;
    private const float Behind = 1f;
    private static readonly Vector3 Eyes = new(0f, 1.2f, 0f);
    private const float Gliding = 0.25f;

    private static readonly (string Action, string Text)[] PhoneKey = [("Phone", "Take out the phone")];

    [Listed(Order = 100)]
    private static readonly KeyHints Hints = new(static avatar => avatar.World.Interface.Screen<QuestHud>() is { _isAmongPhotos: true } ? PhoneKey : null);

    // Around the player is what a quest wants pictures of.
    private bool _isAmongPhotos;
    private bool _isStale = true;
    private float _untilLook;
    private SceneObject? _target;
    private readonly List<NavCorner> _way = [];
    private float _far;
    private float _rise;
    private Vector3 _next;
    private Vector3? _aim;

    public override ScreenKind Kind => ScreenKind.Hud;

    /// <summary>What the way sign hides of the window; null while it shows none.</summary>
    public Rect? Sign => Root.Visible && _mark.Visible ? _mark.Area.Moved(_mark.Shift) : null;

    protected override void OnShown() => QuestManager.Instance.Changed += Forget;

    protected override void OnHidden() => QuestManager.Instance.Changed -= Forget;

    protected override void OnFrame(float seconds)
    {
        if (_isStale)
        {
            _isStale = false;
            _untilLook = 0f;
            var (followed, newest) = (QuestManager.Instance.Followed, QuestManager.Instance.Newest);
            var scripts = DialogueManager.Instance.Lua.Scripts;
            Show(QuestManager.Instance.Offered is { } offered
                ? [("Somebody needs you", "", offered.Text)]
                : [.. QuestManager.Instance.Active.OrderBy(q => q != followed).ThenBy(q => q.questName != newest).Select(q => (q.questNameDisplay, q.Count(scripts), q.Hint(scripts).Text))
                    .Concat(Others().Select(static o => ("Somebody needs you", "", o.Text))).Take(Most)]);
        }

        Root.Visible = Interface.Screen<MapHud>() is { IsWhole: true } && (!QuestManager.Instance.TellsStory || StoryPlaces.IsPlayed(World));
        if (Root.Visible && World.Input.WasPressed("Quests") && Interface.Top is null)
        {
            Interface.Open<QuestLog>();
        }
    }

    /// <summary>Who else could do with the player: in the story whoever is here, at school somebody for those who only have riddles.</summary>
    private static IEnumerable<QuestHint> Others()
    {
        var (quests, scripts) = (QuestManager.Instance, DialogueManager.Instance.Lua.Scripts);
        return quests.TellsStory ? quests.Offers.Where(static o => StoryAtlas.Instance.PlaceOf(o.Target) is not null)
            : quests.Active.All(q => q.Hint(scripts).Target.Length == 0) ? quests.Offers.Take(1)
            : [];
    }

    protected override void OnLateFrame(float seconds)
    {
        _untilLook -= seconds;
        if (_untilLook <= 0f)
        {
            _untilLook = LookEvery;
            var next = QuestManager.Instance.Next;
            string name = next?.Target ?? "";
            _target = Interface.Screen<MissionPlay>()?.Nearest?.Object ?? (name == QuestHint.Anybody ? Stranger() : name.Length > 0 ? StoryAtlas.Instance.Toward(next!) : null);
            _isAmongPhotos = next?.Seeks == PhotoSpot.Mark
                ? PhotoArea.All.First(a => a.Scenes.Contains(name)).Scenes.Contains(World.ActiveScene.Name)
                : name.StartsWith(PhotoSpot.Mark, StringComparison.Ordinal) && _target?.Name == name;
            bool isSchool = World.ActiveScene.Name == AllStaticMemberVariable.SCENE_GIRL_QZ;
            _late.Visible = (isSchool || QuestManager.Instance.TellsStory) && name.Length > 0 && _target is null && SchoolClock.Instance.IsNight && TimeChoice.IsOurs;
            _away.Visible = !isSchool && !QuestManager.Instance.TellsStory && name.Length > 0 && _target is null;
            FindWay();
        }

        ShowWay(seconds);
    }

    /// <summary>Looks for the next door, stair or corner on the way to the target, and how far it is.</summary>
    private void FindWay()
    {
        if (_target is not { IsDestroyed: false } || Avatar.Own(World)?.Transform.Position is not { } from)
        {
            return;
        }

        var (start, to) = (from, _target.Transform.Position);
        _way.Clear();
        var ways = World.Get<Navigation>();

        // To ask before the ground is surveyed would hold up the first picture of a big yard.
        if ((World.Get<Graphics>().HasWindow && !ways.IsReady) || ways.FindPath(from, to, _way) != NavPathState.Complete)
        {
            (_next, _far, _rise) = (to, Vector3.Distance(from, to), 0f);
            return;
        }

        int next = _way.FindIndex(c => Vector3.Distance(c.Position, from) > Passed);
        if (next > 0 && !IsSeen(_way[next].Position))
        {
            next--;
        }

        bool isLast = next < 0 || next == _way.Count - 1 || (Vector3.Distance(from, to) < InSight && IsSeen(to));
        _next = DoorBefore(isLast ? _way.Count : next + 1, from) ?? (isLast ? to : _way[next].Position);
        _rise = isLast ? 0f : to.Y - from.Y;
        _far = 0f;
        foreach (var corner in _way)
        {
            _far += Vector3.Distance(from, corner.Position);
            from = corner.Position;
        }

        bool IsSeen(Vector3 place) => World.Get<PhysicsWorld>().CanSee(
            start + Eyes, place + Eyes, Layers.AllBut(AllStaticMemberVariable.Layer.NPCc, AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC));
    }

    /// <summary>
    /// A step behind the first door that the way goes through, up to one of its corners or right behind it: who stands in the door
    /// is led on through it, not into the wall beside.
    /// </summary>
    private Vector3? DoorBefore(int corner, Vector3 from)
    {
        for (int i = 0; i <= corner && i < _way.Count; i++)
        {
            var to = _way[i].Position;
            if (World.All<Door>().FirstOrDefault(d => d.IsBetween(from, to)) is { } door && (i < corner || Vector3.Distance(door.Transform.Position, from) < AtDoor))
            {
                var through = door.Transform.Forward;
                return door.Transform.Position + (through * MathF.CopySign(Behind, Vector3.Dot(to - from, through)));
            }

            from = to;
        }

        return null;
    }

    /// <summary>A mark over the next part of the way, or with an arrow at the side of the window to which the player has to turn.</summary>
    private void ShowWay(float seconds)
    {
        // It marks whom or what the quest means until the prompt does.
        float near = UIOptions.Instance.mainCamera1?.Object.Get<DialogueReader>()?.Target == _target ? Arrived : There;
        _mark.Visible = _target is { IsDestroyed: false } && _far > near && UIOptions.Instance.mainCamera1 is not null;
        if (!_mark.Visible)
        {
            _aim = null;
            return;
        }

        _aim = Vector3.Lerp(_aim ?? _next, _next, 1f - MathF.Exp(-seconds / Gliding));
        var size = Interface.Size;
        var seen = UIOptions.Instance.mainCamera1!.ToView(_aim.Value + new Vector3(0f, 1.9f, 0f), size.X / size.Y);
        var at = new Vector2(seen.X, seen.Y) * size;
        at = seen.Z > 0f ? at : new Vector2(at.X > size.X / 2f ? 0f : size.X, size.Y / 2f);
        var (left, right) = (at.X < Edge.Left ? "← " : "", at.X > size.X - Edge.Right ? " →" : "");
        at = Vector2.Clamp(at, new Vector2(Edge.Left, Edge.Top), size - new Vector2(Edge.Right, Edge.Bottom));
        if (at.X < _list.Area.Right + Edge.Left)
        {
            at.Y = MathF.Max(at.Y, _list.Area.Bottom + Edge.Left);
        }
        else if ((Interface.Screen<MissionPlay>()?.Card ?? Interface.Screen<MapHud>()?.BelowCorner.Area) is { } corner && at.X > corner.X - Edge.Right)
        {
            at.Y = MathF.Max(at.Y, corner.Bottom + Edge.Right);
        }

        _mark.Shift = at - (size / 2f);

        // Whom the label names needs no sign.
        _mark.Opacity = Interface.Screen<PromptLabel>()?.Covered?.Touches(_mark.Area.Moved(_mark.Shift)) == true ? 0f : 1f;
        string stairs = MathF.Abs(_rise) < Storey ? "" : _rise > 0f ? " ↑" : " ↓";
        _metres.Text = $"{left}{_far:0} m{stairs}{right}";
    }

    /// <summary>The nearest person whom the player hasn't met; the same one until they have, or until another one is much nearer.</summary>
    private SceneObject? Stranger()
    {
        var here = Avatar.Own(World)?.Transform.Position ?? default;
        float Far(SceneObject who) => Vector3.Distance(who.Transform.Position, here);
        var nearest = World.FindAllTagged(AllStaticMemberVariable.Tag.RESPAWN).Where(DialogueManager.Instance.IsStranger).MinBy(Far);
        return _target is { IsDestroyed: false, Tag: AllStaticMemberVariable.Tag.RESPAWN } && DialogueManager.Instance.IsStranger(_target) && Far(_target) < 2f * Far(nearest!)
            ? _target
            : nearest;
    }

    private void Forget() => _isStale = true;
}
