/*
 * Puts the player's own horse at the menu or near a stable, and lets a settings switch send it
 * away. Both entry points go through Place, which finds an existing horse by name, so that name
 * links placing, lookup and removal. At the menu the horse also gets a soft shade beneath it once
 * its body exists.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;
using Kobura.Stage.Things;

namespace Kobura.Game.Rides;

internal static class OwnHorse
{
    private const string Name = "Horse 2 Plus";

    private static readonly Vector3 AtMenu = new(-2.9f, Places.Intro.IntroPlan.TerraceHeight, 27f), AtStable = new(2.4f, 0f, 0.9f);

    [Listed]
    private static readonly SettingsRows Rows = new("Game", static page =>
    {
        page.AddHeading("Riding");
        // The config stores the opposite of the switch, hence both negations. Switching off
        // removes the horse at once; switching on just stores the choice, and the next WaitAtMenu
        // or WaitAt places the horse.
        page.AddSwitch("Your horse comes along", !page.Keeper.Config.playwithouthorse, isOn =>
        {
            page.Keeper.Change(c => c.playwithouthorse = !isOn);
            if (!isOn)
            {
                page.Keeper.World.Find(Name)?.Destroy();
            }
        });
    });

    public static void WaitAtMenu(World world)
    {
        if (Place(world, AtMenu, 152f) is { } horse)
        {
            horse.Get<Horse>()!.StartRoutine(LayShade(horse));
        }
    }

    public static void WaitAt(SceneObject stable)
    {
        if (stable.World.Room is null)
        {
            Place(stable.World, stable.Transform.Point(AtStable), stable.Transform.WorldAngles.Y + 20f);
        }
    }

    private static IEnumerable<Wait> LayShade(SceneObject horse)
    {
        yield return Wait.Until(() => horse.Get<Animal>()!.HasBody);

        // The sun casts the shadow behind the horse. Without this extra shade below it, the horse would seem to float.
        horse.AddChild("Shade", new Vector3(0f, 0.1f, 0f)).Add<Decal>(static d =>
        {
            d.Size = new Vector3(1.3f, 0.3f, 2.3f);
            var soft = new Picture(64, 64);
            new Canvas(soft).Fill(Flat.Oval(new(32f, 32f), new(20f, 20f)), Color.FromHex("#5A3F5E").WithAlpha(0.6f), 22f);
            d.Material.Texture = new Texture(soft, "shade");
        });
    }

    /// <summary>
    /// Returns null if the player rides without a horse or one with this name is already in the
    /// world. Setting the name below is what lets a second call find it.
    /// </summary>
    private static SceneObject? Place(World world, Vector3 at, float yaw)
    {
        if (SaveGame.Instance.newJSON.jsonConfig.playwithouthorse || world.Find(Name) is not null)
        {
            return null;
        }

        var horse = world.Spawn("Car Items/HORSE_PLUS_AI", at, Angles.ToRotation(0f, yaw, 0f));
        horse.Name = Name;
        horse.Get<Horse>()!.IsPlayersHorse = true;
        return horse;
    }
}
