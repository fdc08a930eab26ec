using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Places;
using Kobura.Game.Player;

namespace Kobura.Game.Rides;

/// <summary>Who comes here chooses something to ride. Where they stand says the table "stables".</summary>
public sealed class Stable : Component
{
    private const string Tag = "Stable";

    [Listed]
    private static readonly Prompt Call = new(Tag, static (_, it) => Avatar.Own(it.World)?.Object.Get<Rider>() is { Saddle: null } ? "Call a ride" : "", static (_, it) => Open(it.World)) { Range = 2.6f, Height = 1.2f, Weight = 0.2f };

    protected override void OnWake()
    {
        Object.Tag = Tag;
        Object.Add<SphereCollider>(static c => (c.Center, c.Radius, c.IsTrigger) = (new Vector3(0f, 0.8f, 0.6f), 1.6f, true));
        Object.Add<TriggerZone>(z => (z.Entered, z.Left) = (_ => Open(World), static _ => ActionMenu.Instance.CloseList()));
    }

    private static void Open(World world)
    {
        if (Avatar.Own(world)?.Object.Get<RideCaller>() is { } caller && ActionMenu.Exists && Engagements.OwnCan(Bars.View))
        {
            ActionMenu.Instance.ShowList("Call a ride", caller.Rows);
        }
    }
}
