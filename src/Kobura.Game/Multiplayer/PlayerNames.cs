/*
 * Floating name labels for the other players' avatars, redrawn late in each frame. OnLateFrame
 * first drops the labels of destroyed avatars, then fetches or makes one label per remaining
 * avatar, refreshes its texts, places it above the head and finally lets Stack push overlapping
 * labels apart. The dictionary of labels is the shared state: an entry and its widget under Root
 * are made together and must be removed together. Stack needs the positions and visibility that
 * Place has just set, so it runs after the loop.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Economy;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Game.Social;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Multiplayer;

[PartOf(Home.Map)]
[Screen("player-names")]
public sealed partial class PlayerNames : Screen
{
    /// <summary>
    /// Measured from the camera to the head, not from the own avatar.
    /// </summary>
    private const float FarthestNameMetres = 25f;

    private const float LeastHeadGapMetres = 0.4f;

    private const float HatGapMetres = 0.05f;

    /// <summary>
    /// Limits the hat height after scaling by the avatar's size. A sign of Feelings may still lift
    /// the name higher.
    /// </summary>
    private const float MostHatMetres = 1.2f;

    private const float EdgeGap = 6f;

    private readonly Dictionary<Avatar, Widget> _names = [];

    public override ScreenKind Kind => ScreenKind.Hud;

    /// <summary>Names are drawn behind speech bubbles.</summary>
    public override int Order => -2;

    /// <summary>
    /// Labels hang from the bottom centre of the interface, so Shift is turned into a corner here.
    /// On 1280 x 720, a label of 100 x 20 with Shift (0, -540) gives left 590 and top 160.
    /// </summary>
    public IEnumerable<Rect> Covered => !Root.Visible ? [] : _names.Values.Where(static n => n.Visible)
        .Select(n => new Rect(((Interface.Size.X - n.Area.Width) / 2f) + n.Shift.X, Interface.Size.Y + n.Shift.Y - n.Area.Height, n.Area.Width, n.Area.Height));

    protected override void OnLateFrame(float seconds)
    {
        // A world without a MapHud counts as one that shows its names; only a HUD in Hidden mode
        // or the room's plan turns them off.
        Root.Visible = Interface.Screen<MapHud>() is not { Mode: HudMode.Hidden } && RoomVisit.Instance.Plan.ShowsNames;
        // The keys are copied first, so the loop doesn't remove entries from the collection it
        // walks.
        foreach (var gone in _names.Keys.Where(static a => a.IsDestroyed).ToArray())
        {
            _names.Remove(gone, out var name);
            name!.Remove();
        }

        var shown = World.ShownCamera();
        foreach (Avatar avatar in World.Live<Avatar>())
        {
            // Without a shown camera or a Head bone, a label is neither made nor moved.
            if (!avatar.IsOwn && shown is { } view && avatar.Object.Get<Skeleton>()?["Head"] is { } head)
            {
                var name = NameOf(avatar);
                UpdateDetails(name, avatar);
                Place(name, avatar, head.Position, view);
            }
        }

        Stack();
    }

    private Widget NameOf(Avatar avatar)
    {
        if (!_names.TryGetValue(avatar, out var name))
        {
            name = MakeName(avatar.Name);
            _names[avatar] = name;
            Root.Children.Add(name);
        }

        return name;
    }

    private static void UpdateDetails(Widget name, Avatar avatar)
    {
        var life = name.Find<ProgressBar>("life")!;
        // An avatar without Life counts as unhurt. Half the points left gives 0.5 and shows the
        // bar; full life gives 1 and hides it.
        life.Value = (avatar.Object.Get<Life>()?.Left ?? Life.PersonPoints) / (float)Life.PersonPoints;
        life.Visible = life.Value < 1f;
        if (avatar.Object.Get<Presence>() is { Tag: { } tag } presence)
        {
            name.Find<Label>("name")!.Text = tag.WithoutSign + Acquaintances.Instance.FriendSign(avatar.Object.Get<NetView>()?.Owner?.Account);
            var crown = name.Find<Label>("crown")!;
            (crown.Text, crown.Visible) = (tag.Crown, tag.Crown.Length > 0);
            var status = name.Find<Label>("status")!;
            (status.Text, status.Visible) = (presence.Status, presence.Status.Length > 0);
        }
        else if (avatar.Name is { Length: > 0 } now)
        {
            // Moderators may have replaced an offensive name in the meantime.
            name.Find<Label>("name")!.Text = now;
        }
    }

    private void Stack()
    {
        // Y grows downwards, so the lowest label comes first and keeps its place. Each later one
        // is compared with all before it.
        var seen = _names.Values.Where(static n => n.Visible).OrderByDescending(static n => n.Shift.Y).ToArray();
        for (int i = 1; i < seen.Length; i++)
        {
            for (int k = 0; k < i; k++)
            {
                var (above, below) = (seen[i], seen[k]);
                var (away, least) = (Vector2.Abs(above.Shift - below.Shift), (above.Area.Size + below.Area.Size) / 2f);
                if (away.X < least.X && away.Y < least.Y)
                {
                    // Two labels of 100 x 20 at (0, -300) and (30, -310) are 30 and 10 apart, less
                    // than the 100 and 20 they need. The upper one moves to -320 and just touches
                    // the lower.
                    above.Shift = above.Shift with { Y = below.Shift.Y - least.Y };
                }
            }
        }
    }

    private void Place(Widget name, Avatar avatar, Vector3 head, Camera view)
    {
        float hat = MathF.Min(((avatar.Object.Get<Worn>()?.MetresAboveHeadBone ?? 0f) + HatGapMetres) * avatar.Transform.WorldScale.Y, MostHatMetres);
        // The highest of three wins: hat, least gap and sign. A hat of 0.5 m at scale 1 gives 0.55
        // m, while a bare head gets the least gap of 0.4 m.
        float above = MathF.Max(MathF.Max(hat, LeastHeadGapMetres), avatar.Object.Get<Feelings>()?.SignTopMetres ?? 0f);
        var at = view.ToView(head + new Vector3(0f, above, 0f), Interface.Size.X / Interface.Size.Y);

        // Never below zero, since Math.Clamp throws if its lower limit exceeds the upper one, as
        // it would for a label wider than the screen.
        float side = MathF.Max(0f, ((Interface.Size.X - name.Area.Width) / 2f) - EdgeGap);
        name.Shift = new Vector2(Math.Clamp((at.X - 0.5f) * Interface.Size.X, -side, side), (at.Y - 1f) * Interface.Size.Y);
        // Z above 0 means in front of the camera. The sight test stands last, so it runs only for
        // labels that pass all the others.
        name.Visible = at is { Z: > 0f, X: > 0f and < 1f }
            && view.Object.Get<DialogueReader>()?.Target != avatar.Object
            && Interface.Screen<MapHud>()?.Covers(name) != true
            && !Disguise.IsInvisible(avatar.Object)
            && view.Object.Get<ClearView>()?.Hides(avatar.Object) != true
            && !ArenaPlayer.AreBothIn(Avatar.Own(World)?.Object, avatar.Object) && Vector3.Distance(view.Transform.Position, head) < FarthestNameMetres
            && World.IsInSight(view.Transform.Position, head);
    }
}
