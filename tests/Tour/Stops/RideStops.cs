/*
 * Shows pets, stables and rides: hatching an egg, finding golden eggs and calling the dragon they
 * earn, looking at stables and stray animals, and riding several kinds in turn. Some stops play as
 * a player would, by clicks and keys. Others place the avatar, turn the camera or call the ride
 * directly, so that each picture has the same view. Input axes and the current ride outlast a
 * single step, so they are reset before the next one.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Rides;
using Kobura.Stage;

namespace Kobura.Tour;

internal static class RideStops
{
    [Stop(63)]
    public static void Hatching(Guide g)
    {
        g.Click("More");
        g.Click("Pets");
        g.Watch(4f);
        g.Picture("eggs");
        g.Click("LOVE-1");
        g.Watch(2f);
        g.Click("hatch-1");
        g.Watch(0.5f);
        g.Picture("hatch-question");
        g.Click("yes");
        g.Watch(3f);
        g.Picture("hatching");
        g.Watch(2.5f);
        g.Picture("hatched");
        // A pet_size above 0 marks the hatched pet here. The click below searches by the same
        // test, so after this wait its Find has a result.
        g.Until(static () => AllStaticMemberVariable.eggPets.Exists(static p => p.pet_size > 0), "the pet from the egg");
        g.Watch(3f);
        g.Picture("hatched-pets");
        g.Click($"choose-{AllStaticMemberVariable.eggPets.Find(static p => p.pet_size > 0)!.id}");
        g.Watch(3f);
        g.Picture("pet-chosen");
        g.Press(Key.Escape);
    }

    [Stop(65)]
    public static void GoldenEggs(Guide g)
    {
        g.Click("Play");
        g.Until(static () => GameState.World.Find("MainCamera") is not null, "the school");
        g.Watch(4f);
        var avatar = Avatar.Own(GameState.World)!.Transform;
        for (int found = 0; found < 8; found++)
        {
            // Searched again on each round from where the avatar now stands, so the route goes
            // from egg to nearest egg. With none left, MinBy gives null and the walk below throws.
            var egg = GameState.World.FindAllTagged("DRAGON_EGG").Where(static e => e.Name.StartsWith("Gold", StringComparison.Ordinal))
                .MinBy(e => Vector3.Distance(e.Transform.Position, avatar.Position))!;
            g.WalkTo(egg.Transform.Position);
            g.Picture($"golden-egg-{found + 1}");
            g.Press(Key.E);
            // The egg must be gone before the next search, or the same one would be the nearest
            // again.
            g.Until(() => egg.IsDestroyed, "the egg");
        }

        g.Watch(2.5f);
        g.Picture("golden-eggs-found");
        var stable = GameState.World.First<Stable>()!.Transform;
        g.WalkTo(stable.Position + (stable.Forward * 1.5f));
        g.Watch(1f);
        g.Picture("at-stable");
        if (!ActionMenu.Instance.IsListOpen)
        {
            // Beside a horse the list doesn't open by itself.
            g.Press(Key.E);
        }

        g.Click("Dragon");
        g.Picture("dragons-to-call");
        g.Click("Gold");
        g.Watch(1.5f);
        g.Picture("golden-dragon");
        g.Press(Key.E);
        g.Watch(1.5f);
        // A long press, so the dragon climbs before W takes it forward.
        g.Press(Key.Space, 5f);
        g.Press(Key.W, 3f);
        g.Picture("golden-dragon-flies");
        g.Press(Key.X);
        g.Watch(1f);
        g.Leave();
    }

    [Stop(65)]
    public static void Stables(Guide g)
    {
        foreach (string place in (string[])["Lighthouse island", "Snow village"])
        {
            g.Click("Places");
            g.Click(place);
            g.Until(static () => GameState.World.Find("MainCamera") is not null, place);
            g.Watch(1f);
            var stable = GameState.World.First<Stable>()!.Transform;
            var avatar = Avatar.Own(GameState.World)!.Transform;
            // Stands 4.5 metres in front of the stable, facing it.
            avatar.SetPositionAndRotation(stable.Position + (stable.Forward * 4.5f), Angles.Look(-stable.Forward));
            // Turn is given the difference from the camera's present angle. With the stable at 30
            // and the camera at 50 it gets 160, which brings the camera to 210, looking at the
            // stable's front.
            GameState.World.Find("MainCamera")!.Get<FollowCamera>()!.Turn(stable.WorldAngles.Y + 180f - GameState.World.Find("MainCamera")!.Transform.WorldAngles.Y);
            g.Watch(3f);
            g.Picture("stable " + place);
            // The first goat or wolf will do. First throws if the place has neither.
            var animal = GameState.World.All<StrayAnimal>().First(static a => a.Object.Name is "GOAT(Clone)" or "WOLF(Clone)").Transform;
            // Two metres back along Z with no rotation, so the avatar looks at the animal along Z.
            // The camera is then turned back to 0 to match.
            avatar.SetPositionAndRotation(animal.Position + new Vector3(0f, 0.2f, -2f), Quaternion.Identity);
            GameState.World.Find("MainCamera")!.Get<FollowCamera>()!.Turn(-GameState.World.Find("MainCamera")!.Transform.WorldAngles.Y);
            g.Watch(1f);
            g.Picture("wild animal " + place);
            g.Leave();
        }
    }

    [Stop(64)]
    public static void Riding(Guide g)
    {
        // The dragon and the pets are given before the place is opened, so they are there when it
        // loads. Both are static and stay set after this stop.
        AllStaticMemberVariable.DRAGONS.dragon_green = true;
        AllStaticMemberVariable.eggPets =
        [
            new() { asset_id = "640", pet_name = "Mochi", pet_size = 5, pet_selected = 1 }, new() { asset_id = "805", pet_name = "Star", pet_size = 8, pet_selected = 1 },
        ];
        g.Click("Places");
        g.Click("Wide meadow");
        g.Until(static () => GameState.World.Find("MainCamera") is not null, "the meadow");
        g.Watch(8f);
        g.Picture("stable-and-pets");
        foreach (string key in (string[])["HORSE", "DRAGON", "CENTIPEDE", "CAR", "SHOPPING_CART"])
        {
            var avatar = Avatar.Own(GameState.World)!.Object;
            // Skips a key that no ride kind has, and a kind that is pushed, since that one isn't
            // mounted by a saddle here.
            if (RideKind.All.FirstOrDefault(k => k.Key == key) is not { IsPushed: false } kind)
            {
                continue;
            }

            // The rider leaves the previous ride first; otherwise the move below would happen
            // while still mounted.
            avatar.Get<Rider>()?.GetOff();
            avatar.Transform.SetPositionAndRotation(new Vector3(0f, 0.1f, -36f), Quaternion.Identity);
            g.Watch(3.5f);
            var ride = avatar.Get<RideCaller>()!.Call(kind, kind.Coats.First(c => c.Key == kind.UsualCoatKey))!.Get<Ride>()!;
            g.Watch(2f);
            g.Picture("called-" + key);
            avatar.Get<Rider>()!.GetOn(ride.Saddles[0]);
            g.Watch(1.2f);
            (ride as Dragon)?.FlyUp();
            // The stick stays forward through both pictures, and X is added for the second, so the
            // turn is taken at speed. Both go back to 0 before the next ride is called.
            GameState.World.Input.SetAxis("Pad.Y", 1f);
            g.Watch(2f);
            g.Picture("riding-" + key);
            GameState.World.Input.SetAxis("Pad.X", 0.8f);
            g.Watch(1f);
            g.Picture("turning-" + key);
            GameState.World.Input.SetAxis("Pad.X", 0f);
            GameState.World.Input.SetAxis("Pad.Y", 0f);
            g.Watch(0.7f);
        }

        // The loop gets off only at the start of a round, so the last ride is left here.
        Avatar.Own(GameState.World)!.Object.Get<Rider>()?.GetOff();
        g.Watch(1f);
        g.Leave();
    }
}
