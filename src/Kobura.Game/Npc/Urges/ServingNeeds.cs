/*
 * Turns a student's needs into actions. Strength chooses a wish, stores it in Needs and rates it;
 * Follow takes it out again and acts according to the component found on the wish's target.
 * Strength therefore has to run first, and the two also share LastWish and LastServedTime to space
 * out the wishes. Supplies are used in turn through Claims.
 */
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Places;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Npc;

internal static class ServingNeeds
{
    private const float StandMetres = 0.75f;

    private const int MostTries = 10;

    private const float SeatSearchMetres = 15f;

    private const float QueueRadiusMetres = 3f;

    private const float MostQueueSeconds = 15f;

    private const int SpillPercent = 15;

    private const int MostLitter = 75;

    private const float PauseSeconds = 110f;

    private const float UrgentPauseSeconds = 30f;

    private const int UnbearableNeed = 95;

    private const float SpeedFactor = 1.25f;

    /// <summary>
    /// The first line of each row is the key that Vary looks for, so it must match the remark or
    /// the WishText of the goods letter by letter.
    /// </summary>
    private static readonly string[][] SimilarLines =
    [
        ["I am really hungry.", "Is it time to eat yet?", "I smell something good."],
        ["I am thirsty.", "Now something to drink."],
        ["I am so tired.", "I'll sit down for a moment.", "My feet want a break."],
    ];

    [Listed]
    private static readonly Urge Serve = new(Nature.Student, Strength, Follow);

    /// <summary>
    /// Asking for the strength is not free of effects: each call that gets past the first check
    /// rewrites Wish and may clear LastWish.
    /// </summary>
    private static float Strength(Mind mind)
    {
        if (mind.Object.Get<Needs>() is not { } needs || mind.IsNeededByQuest())
        {
            return 0f;
        }

        // The need that was served last is skipped once.
        var wish = Wish.Choose(mind, needs);
        // Clearing LastWish after a match lets the same need through at the next call. Two wishes
        // without a need, as for tidying, also count as the same.
        bool isSame = wish is not null && needs.LastWish is { } last && last.Need == wish.Need;
        // With a need of 80 served 60 seconds ago, an ordinary wish is dropped, as 110 have not
        // passed, but a critical one is kept, as 30 have. From 95 on the pause no longer counts,
        // nor does it for wishes without a need.
        bool isEnough = wish?.Need is { } need && needs[need] < UnbearableNeed && needs.LastServedTime > mind.World.Time.Now - (wish.IsCritical ? UrgentPauseSeconds : PauseSeconds);
        needs.LastWish = isSame ? null : needs.LastWish;
        needs.Wish = isSame || isEnough ? null : wish;

        // In a classroom the lesson comes before all needs.
        bool hasClass = Lessons.CurrentPlace(mind) is { } room && !Lessons.IsSport(room) && Lessons.IsIn(room, mind.Transform.Position);
        // A critical wish gets 4 outside class and 0.7 during it, like an ordinary one. Sports
        // places do not count as class here.
        return needs.Wish switch { null => 0f, { IsCritical: true } when !hasClass => 4f, _ => 0.7f };
    }

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        var needs = mind.Object.Get<Needs>()!;
        // The wish is removed before it is acted on, so it is carried out once, and LastWish
        // remembers it even if the action fails.
        if (needs.Wish is not { } wish)
        {
            yield break;
        }

        (needs.LastWish, needs.Wish) = (wish, null);
        // The first matching component decides. For litter, a wish without a need means tidying
        // up, and one with a need means reading a manga that lies about.
        if (wish.Target.Get<Litter>() is { } litter)
        {
            yield return Wait.Run(wish.Need is null ? TidyUp(mind, litter) : ReadAgain(mind, litter));
        }
        else if (wish.Target.Get<Mind>() is { } friend)
        {
            yield return Wait.Run(mind.ChatWith(friend, lines: 3, isHug: true));
        }
        else if (wish.Target.Get<Supply>() is { } supply)
        {
            yield return Wait.Run(UseUp(mind, supply));
        }
        else if (wish.Target.Get<Seat>() is { } seat)
        {
            SpeechBubbles.Remark(mind.Object, Vary(mind, "I am so tired."));
            yield return Wait.Run(RestOn(mind, seat));
        }
        else
        {
            if (wish is { Need: Need.TOILET, IsCritical: true })
            {
                SpeechBubbles.Remark(mind.Object, "Excuse me, I have to go to the rest room.");
            }

            yield return Wait.Run(mind.WalkTo(Acts.FreeSpot(mind.World, wish.Target.Transform.Position, 3f), needs.WalkSpeedFactor * SpeedFactor));
            yield return Wait.Run(mind.Linger(turns: 1));
            // Only wishes with a need may get here, since Value throws on null.
            needs.Satisfy(wish.Need!.Value);
        }

        // This is also reached when no supply or seat could be had, so a failed attempt starts the
        // pause as well.
        needs.LastServedTime = mind.World.Time.Now;
        if (wish.Need == Need.TOILET)
        {
            // Drops of water show that the student washes their hands.
            mind.World.Do(new StudentSplash(mind.Object.Name, StudentSplash.Water));
        }
        else if (wish.Need is { } served && served == needs.PreferredNeed)
        {
            mind.World.Do(new StudentSplash(mind.Object.Name, wish.IsCritical ? StudentSplash.Hearts : StudentSplash.Heart));
        }
    }

    private static IEnumerable<Wait> RestOn(Mind mind, Seat first)
    {
        var sitter = mind.Object.Get<Sitter>()!;
        Seat? seat = first;
        // Somebody else may take the seat during the walk, so another free one is sought near
        // where the student then stands, up to ten times in all.
        for (int i = 0; i < MostTries && !sitter.IsSeated && seat is not null; i++)
        {
            yield return Wait.Run(mind.SitDownOn(seat));
            seat = mind.FreeSeat(mind.Transform.Position, SeatSearchMetres);
        }

        if (sitter.IsSeated)
        {
            mind.Object.Get<Needs>()!.Satisfy(Need.TIRED);
            yield return Wait.Run(mind.StandUpAfter(20f));
        }
    }

    /// <summary>
    /// Iterators can have no ref or out parameters, so success is reported by calling got, and only
    /// after the supply has given something.
    /// </summary>
    private static IEnumerable<Wait> TakeTurn(Mind mind, Supply supply, Action got)
    {
        var before = supply.Transform.Position + (supply.Transform.Forward * StandMetres);
        yield return Wait.Run(mind.WalkTo(Acts.FreeSpot(mind.World, before, QueueRadiusMetres), mind.Object.Get<Needs>()!.WalkSpeedFactor * SpeedFactor));
        mind.LookAt(supply.Transform.Position);
        // Tries every half second and gives up at the first failure above 15, that is after 15.5
        // seconds of waiting.
        for (float waited = 0f; !Claims.TryTake(supply.Object, mind.Object); waited += 0.5f)
        {
            if (waited > MostQueueSeconds)
            {
                yield break;
            }

            yield return Wait.Seconds(0.5f);
        }

        // The claim is given back even if the walk falls short or the supply is empty; otherwise
        // the others would queue in vain.
        try
        {
            yield return Wait.Run(mind.WalkTo(before));
            if (Acts.IsNear(supply.Transform.Position, mind.Transform.Position, 2f) && supply.TryTakeOne())
            {
                got();
            }
        }
        finally
        {
            Claims.Leave(supply.Object, mind.Object);
        }
    }

    private static IEnumerable<Wait> UseUp(Mind mind, Supply supply)
    {
        var (needs, goods) = (mind.Object.Get<Needs>()!, supply.Kind);
        SpeechBubbles.Remark(mind.Object, Vary(mind, goods.WishText));
        bool hasOne = false;
        Supply? next = supply;
        for (int i = 0; i < MostTries && !hasOne && next is not null; i++)
        {
            // The parameter is reused on purpose: after the loop it is the supply that gave
            // something, and the student steps aside from that one.
            supply = next;
            yield return Wait.Run(TakeTurn(mind, supply, () => hasOne = true));
            next = Wish.NearestOtherSupply(mind, supply);
        }

        if (!hasOne)
        {
            yield break;
        }

        yield return Wait.Run(mind.WalkTo(Acts.FreeSpot(mind.World, supply.Transform.Position + (supply.Transform.Forward * StandMetres), QueueRadiusMetres)));
        yield return Wait.Run(Handling.Use(mind.Object, goods));
        needs.Satisfy(goods.SatisfiedNeed);
        SchoolLog.Note(mind.Object, goods.LogText);
        // Goods without remains need no clearing. A careless student drops the remains while there
        // are fewer than 75 pieces of litter; others carry them to the bin, unless the remains are
        // the same as the thing held.
        if (goods.RemainsTemplate.Length == 0)
        {
            yield return Wait.Run(mind.Linger(turns: 1));
        }
        else if (needs.IsCarelessNow() && mind.World.All<Litter>().Count() < MostLitter)
        {
            var aside = mind.Transform.Position + (mind.Transform.Right * 0.35f);
            // Only drinks can spill, in 15 of 100 cases on average.
            bool spills = goods.SatisfiedNeed == Need.THIRST && mind.World.Random.Next(100) < SpillPercent;
            mind.World.Do(new DropLitter(Litter.NewId(mind.World), Litter.Kinds.IndexOf(spills ? Litter.ShakeTemplate : goods.RemainsTemplate), aside, mind.Object.Name));
            SchoolLog.Note(mind.Object, "has dropped something");
            yield return Wait.Run(mind.Linger(turns: 2));
        }
        else if (goods.RemainsTemplate != goods.HeldTemplate)
        {
            yield return Wait.Run(mind.CarryToBin(Litter.Kinds.IndexOf(goods.RemainsTemplate)));
        }
    }

    private static IEnumerable<Wait> ReadAgain(Mind mind, Litter manga)
    {
        yield return Wait.Run(mind.WalkTo(manga.At));
        // Somebody may have cleared the manga away during the walk; the need then stays
        // unsatisfied.
        if (!manga.IsDestroyed)
        {
            var goods = GoodsKind.Find("manga");
            yield return Wait.Run(Handling.Clear(mind.Object, manga));
            yield return Wait.Run(Handling.Use(mind.Object, goods));
            mind.Object.Get<Needs>()!.Satisfy(goods.SatisfiedNeed);
        }
    }

    public static IEnumerable<Wait> TidyUp(Mind mind, Litter litter)
    {
        yield return Wait.Run(mind.WalkTo(litter.Transform.Position));
        if (litter.IsDestroyed)
        {
            yield break;
        }

        if (!litter.IsOwnerBlamed && litter.DroppedBy != mind.Object.Name && mind.World.Find(litter.DroppedBy) is { } culprit)
        {
            // Set before the accusation starts, so that a second student who arrives meanwhile
            // does not blame the same person again.
            litter.IsOwnerBlamed = true;
            yield return Wait.Run(Blaming.Accuse(mind, culprit));
        }

        yield return Wait.Run(Handling.Clear(mind.Object, litter));
        SchoolLog.Note(mind.Object, "has tidied up");
        // Spills are wiped away and mangas kept, so neither goes to the bin.
        if (litter is { IsSpilled: false, IsManga: false })
        {
            yield return Wait.Run(mind.CarryToBin(litter.Kind));
        }
    }

    /// <summary>
    /// The line changes every 11 seconds: at 25 seconds the index is 2, the third of three lines,
    /// or 2 % 2 = 0 in a row of two. Text without a row is returned as it is.
    /// </summary>
    private static string Vary(Mind mind, string text) =>
        Array.Find(SimilarLines, a => a[0] == text) is { } alike ? alike[(int)(mind.World.Time.Now / 11d) % alike.Length] : text;
}
