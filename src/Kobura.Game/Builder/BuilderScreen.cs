using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interface;
using Kobura.Game.Player;
using Kobura.Game.Poses;

namespace Kobura.Game.Builder;

/// <summary>Places things on the ground of a map and changes them, while the player walks about among them.</summary>
[Screen("builder")]
public sealed partial class BuilderScreen : EditScreen
{
    // Where the avatar doesn't hide it.
    private const float Ahead = 3.4f;
    private const float Aside = 1.5f;
    private const float Apart = 1.2f;

    internal static readonly Engagement Arranging = new("arranges things", Bars.Hands, Bars.Hands);

    private BuildingGround? Ground => World.First<BuildingGround>();

    protected override void OnBuilt()
    {
        _kinds.Show(ThingKind.All, Card);
        ShowChosen();
    }

    protected override void OnShown()
    {
        base.OnShown();
        Engagements.Own?.Begin(Arranging with { Ends = Close });
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        Engagements.Own?.End(Arranging);
    }

    protected override void OnFrame(float seconds)
    {
        if (Ground is null)
        {
            Close();
            return;
        }

        base.OnFrame(seconds);
        if (World.Input.WasPressed("Build"))
        {
            Close();
        }
    }

    /// <summary>Puts a new thing before the avatar's feet, facing it.</summary>
    private void Add(ThingKind kind)
    {
        if (Ground is not { } ground || Avatar.Own(World)?.Transform is not { } avatar)
        {
            return;
        }

        var way = UIOptions.Instance.mainCamera1?.Transform.Forward ?? avatar.Forward;
        way = Vector3.Normalize(way with { Y = 0f });
        Editing.Choose(null);
        var aside = Vector3.Cross(Vector3.UnitY, way);
        var place = avatar.Position + (way * Ahead) + (aside * Aside);
        while (ground.Things.Any(t => Vector3.Distance(t.Form.Place + ground.Transform.Position, place) < Apart))
        {
            place += aside * Apart;
        }

        if (ground.Place(kind, place, Angles.Look(-way)) is not { } thing)
        {
            Interface.Notice("There is no room for one more", Roles.Failure);
            return;
        }

        AudioManagerArchive.Instance.playAudioClick();
        Choose(thing);
        Editing.Note(() => TakeAway(thing.Id), () => Bring(thing));
    }

    protected override void Remove()
    {
        if (Editing.Chosen is EditedThing chosen && chosen.Ground.Things[chosen.Id] is { } thing)
        {
            Editing.Choose(null);
            TakeAway(thing.Id);
            Editing.Note(() => Bring(thing), () => TakeAway(thing.Id));
        }
    }

    private void ChoosePhoto()
    {
        if (Editing.Chosen is EditedThing chosen)
        {
            Interface.Open<FrameMenu>(menu => menu.Hang = photo =>
            {
                if (chosen.Ground.Things[chosen.Id] is { } before)
                {
                    Editing.Settle();
                    var after = before with { Photo = photo };
                    chosen.Ground.Put(after);
                    Editing.Note(() => Bring(before), () => Bring(after));
                }
            });
        }
    }

    private void TakeAway(string id) => Ground?.TakeAway(id);

    private void Bring(PlacedThing thing)
    {
        if (Ground?.Put(thing) == true)
        {
            Choose(thing);
        }
    }

    private void Choose(PlacedThing thing)
    {
        Editing.Choose(new EditedThing(Ground!, thing.Id));
        Handles.Focus();
    }

    protected override IEditable? Pick(Vector3 from, Vector3 way)
    {
        IEditable? best = null;
        float least = float.MaxValue;
        foreach (var thing in Ground?.Things ?? [])
        {
            if (Ground!.Shown(thing.Id) is { } it && EditedThing.BoundsOf(it).Meets(from, way) is { } distance && distance < least && Ground.MayChange(thing))
            {
                (best, least) = (new EditedThing(Ground, thing.Id), distance);
            }
        }

        return best;
    }
}
