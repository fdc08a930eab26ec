/*
 * Builds gallery scenes of rides with riders and of pets, as templates. The ride scenes share
 * Show, which lays a floor, spawns the ride turned to the side and fills its saddles.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.People;
using Kobura.Stage.Things;

namespace Kobura.Game.Rides;

internal static class RideGallery
{
    [Template("gallery-rides")]
    public static void Build(SceneObject it)
    {
        float z = -5f;
        foreach (var kind in RideKind.All)
        {
            Show(it, kind, new Vector3(0f, 0f, z));
            z += 2.6f;
        }
    }

    [Template("gallery-ride-horse")]
    public static void BuildHorse(SceneObject it) => Show(it, RideKind.All.First(static k => k.Key == "HORSE"), Vector3.Zero);

    [Template("gallery-ride-dragon")]
    public static void BuildDragon(SceneObject it)
    {
        var dragon = RideKind.All.First(static k => k.Key == "DRAGON");
        Show(it, dragon, Vector3.Zero);
        it.World.Spawn(dragon.UsualTemplate, new Vector3(0f, 2.4f, 5f), Angles.ToRotation(0f, 60f, 0f), it.Transform).Get<Dragon>()!.FlyUp();
    }

    private static void Show(SceneObject it, RideKind kind, Vector3 at)
    {
        // The box is 1 metre high with its centre at -0.5, so its top is level with the ride's
        // place.
        it.AddChild("Floor", at).Add<BoxCollider>(static c => (c.Center, c.Size) = (new Vector3(0f, -0.5f, 0f), new Vector3(30f, 1f, 30f)));
        var place = it.AddChild("place", at, new Vector3(0f, 78f, 0f));
        var ride = it.World.Spawn(kind.UsualTemplate, parent: place.Transform);
        foreach (var (i, saddle) in ride.AllBelow<Saddle>().Index())
        {
            var rider = it.AddChild("rider", at);
            // The look depends on the saddle and the place, so riders differ but stay the same in
            // each build. At z = -5 the first rider gets 0 - 15 + 20 = 5.
            PersonBuilder.Build(rider, Students.Look(i + (int)(at.Z * 3f) + 20)).Finish();
            rider.Add<Rider>().GetOn(saddle);
        }
    }

    [Template("gallery-pets")]
    public static void BuildPets(SceneObject it)
    {
        PetKind[] all = [.. PetKind.All.Where(static p => p.Coat == 0)];
        var grid = new GalleryGrid(11, 5, 0.62f, 0.75f);
        for (int i = 0; i < all.Length; i++)
        {
            var place = it.AddChild("place", grid[i], new Vector3(0f, 38f, 0f));
            // Idling is switched off, so the pets don't start idle behaviour in the gallery.
            it.World.Spawn(all[i].Template, parent: place.Transform).Get<Animal>()!.CanIdle = false;
        }
    }
}
