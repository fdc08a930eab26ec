using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Multiplayer;
using Kobura.Game.Places;

namespace Kobura.Game.Npc;

/// <summary>Who is hungry eats, who is thirsty drinks, and tidy people clear away what others have dropped.</summary>
internal static class ServingNeeds
{
    private const float Before = 0.75f;
    private const int SpillsOfHundred = 15;
    private const int MostLitter = 75;
    private const float Ease = 110f;
    private const int Urgent = 95;
    private const float Brisk = 1.25f;

    [Listed]
    private static readonly Urge Serve = new(Nature.Student, Strength, Follow);

    private static float Strength(Mind mind)
    {
        if (mind.Object.Get<Needs>() is not { } needs || mind.World.First<Timetable>()?.Sought == mind.Object.Name)
        {
            return 0f;
        }

        // Nobody does the same twice running, and there is more to a day than needs.
        var wish = Wish.Of(mind, needs);
        bool isEnough = wish is not null && ((needs.Last is { } last && last.Need == wish.Need) || (needs.LastServed > mind.World.Time.Now - Ease && !(wish.Need is { } n && needs[n] >= Urgent)));
        needs.Wish = isEnough ? null : wish;
        return needs.Wish switch { null => 0f, { IsCritical: true } => 4f, _ => 0.7f };
    }

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        var needs = mind.Object.Get<Needs>()!;
        if (needs.Wish is not { } wish)
        {
            yield break;
        }

        (needs.Last, needs.Wish) = (wish, null);
        if (wish.With.Get<Litter>() is { } litter)
        {
            yield return Wait.Run(TidyUp(mind, litter));
        }
        else if (wish.With.Get<Supply>() is { } supply)
        {
            yield return Wait.Run(UseUp(mind, supply));
        }
        else if (wish.With.Get<Seat>() is { } seat)
        {
            yield return Wait.Run(mind.SitDownOn(seat));
            needs.Serve(Need.TIRED);
            yield return Wait.Run(mind.Rest(20f));
        }
        else
        {
            yield return Wait.Run(mind.WalkTo(Acts.FreeSpot(mind.World, wish.With.Transform.Position, 3f), needs.Pace * Brisk));
            yield return Wait.Run(mind.Linger(turns: 1));
            needs.Serve(wish.Need!.Value);
        }

        needs.LastServed = mind.World.Time.Now;
    }

    private static IEnumerable<Wait> UseUp(Mind mind, Supply supply)
    {
        var (needs, goods) = (mind.Object.Get<Needs>()!, supply.Kind);
        SpeechBubbles.Say(mind.Object, goods.Wish);
        yield return Wait.Run(mind.WalkTo(supply.Transform.Position + (supply.Transform.Forward * Before), needs.Pace * Brisk));
        if (!Acts.IsNear(supply.Transform.Position, mind.Transform.Position, 2f) || !supply.TakeOne())
        {
            yield break;
        }

        mind.LookAt(supply.Transform.Position);
        yield return Wait.Run(Handling.Use(mind.Object, goods));
        needs.Serve(goods.Serves);
        SchoolLog.Note(mind.Object, goods.Tells);
        if (goods.Leaves.Length == 0)
        {
            yield return Wait.Run(mind.Linger(turns: 1));
        }
        else if (needs.IsCarelessNow() && mind.World.All<Litter>().Count() < MostLitter)
        {
            var aside = mind.Transform.Position + (mind.Transform.Right * 0.35f);
            bool spills = goods.Serves == Need.THIRST && mind.World.Random.Next(100) < SpillsOfHundred;
            mind.World.Do(new DropLitter(Litter.NewId(mind.World), Litter.Kinds.IndexOf(spills ? Litter.Shake : goods.Leaves), aside, mind.Object.Name));
            SchoolLog.Note(mind.Object, "has dropped something");
            yield return Wait.Run(mind.Linger(turns: 2));
        }
        else
        {
            yield return Wait.Run(mind.CarryToBin(Litter.Kinds.IndexOf(goods.Leaves)));
        }
    }

    private static IEnumerable<Wait> TidyUp(Mind mind, Litter litter)
    {
        yield return Wait.Run(mind.WalkTo(litter.Transform.Position));
        if (litter.IsDestroyed)
        {
            yield break;
        }

        if (litter.DroppedBy is { Length: > 0 } who && who != mind.Object.Name)
        {
            SpeechBubbles.Say(mind.Object, Temper.Of(mind.Object).Say("blames", mind.World, who));
            if (mind.World.Find(who)?.Get<Needs>() is { } theirs)
            {
                theirs.Strikes++;
                SchoolLog.Note(theirs.Object, "was caught littering");
            }
        }

        yield return Wait.Run(Handling.Clear(mind.Object, litter));
        SchoolLog.Note(mind.Object, "has tidied up");
        if (!litter.IsSpilled)
        {
            yield return Wait.Run(mind.CarryToBin(litter.Kind));
        }
    }
}
