/*
 * Runs one long routine that stores pictures before they are needed, starting its steps while a
 * suitable menu is open. Mystery pictures come first, then a first helping of clothes and the
 * cards of the first battles; after that each place picture is followed by a few more clothes and
 * cards, and the leftovers come last. Place pictures go through PictureStudio one by one, waiting
 * for IsFree, while clothes and cards go through PictureCache in small parallel groups.
 */
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Cards;
using Kobura.Game.Customization;
using Kobura.Game.Customization.Dressing;
using Kobura.Game.Mysteries;
using Kobura.Game.Start;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Places.Maps;

/// <summary>Prepares pictures while the player is in the first menus.</summary>
[PartOf(Home.Game)]
public sealed class PicturesAhead : Manager<PicturesAhead>
{
    private const float PauseSeconds = 3f;

    private const int PicturesInView = 6;

    private const int MostParallelPictures = 3;

    protected override void OnStart() => StartRoutine(Take());

    private IEnumerable<Wait> Take()
    {
        var studio = World.Get<PictureStudio>();
        yield return Wait.Run(WaitForMenu(0f));

        foreach (var picture in EditionHas.Mysteries ? QuessaQvrRemake.Pictures : [])
        {
            yield return Wait.Run(WaitForMenu(0f));
            studio.Prepare(picture, QuessaQvrRemake.PictureWidth, QuessaQvrRemake.PictureHeight);
            yield return Wait.Until(() => studio.IsFree);
        }

        var wardrobe = World.Get<WardrobePictures>();
        var looks = ResourceContainer.Instance.Rows<SampleLook>("JSONWeapon", "jsonQuessasLookSample_QZ").Select(wardrobe.Of);
        var shelves = Shelf.All.Select(s => s.Things(BodyKind.Girl).Select(wardrobe.Of)).ToList();
        // Puts the sample looks second, behind the first shelf, which needs Shelf.All to hold at
        // least one shelf.
        shelves.Insert(1, looks);
        // Takes the first six things of each shelf, then the next six, and so on; OrderBy is
        // stable, so shelves keep their order within a round. Shelves of 8 and 7 things come out
        // as 6, 6, 2, 1.
        var clothes = new Queue<PictureSource>(shelves.SelectMany(static s => s.Chunk(PicturesInView).Index()).OrderBy(static view => view.Index).SelectMany(static view => view.Item));
        yield return Wait.Run(Take(clothes, PicturesInView));
        var cards = new Queue<PictureSource>(World.Get<CardPictures>().SourcesInAdvance(inFirstBattles: true));
        yield return Wait.Run(Take(cards, cards.Count));
        cards = new(World.Get<CardPictures>().SourcesInAdvance(inFirstBattles: false));
        foreach (var picture in PlacePictures.Ahead)
        {
            yield return Wait.Run(WaitForMenu(PauseSeconds));
            studio.Prepare(picture);
            yield return Wait.Until(() => studio.IsFree);
            yield return Wait.Run(Take(clothes, PicturesInView));
            yield return Wait.Run(Take(cards, PicturesInView));
        }

        yield return Wait.Run(Take(cards, cards.Count));
        yield return Wait.Run(Take(clothes, clothes.Count));
    }

    private IEnumerable<Wait> Take(Queue<PictureSource> pictures, int count)
    {
        var cache = World.Get<PictureCache>();
        // The count drops by a whole group, so it rounds up to a multiple of three: 4 would take
        // up to 6 pictures.
        for (; count > 0 && pictures.Count > 0; count -= MostParallelPictures)
        {
            yield return Wait.Run(WaitForMenu(0f));
            var taken = new List<Routine>();
            while (taken.Count < MostParallelPictures && pictures.TryDequeue(out var picture))
            {
                taken.Add(StartRoutine(cache.FetchToDisk(picture)));
            }

            yield return Wait.Until(() => taken.TrueForAll(static t => t.IsDone));
        }
    }

    private IEnumerable<Wait> WaitForMenu(float patience)
    {
        // Looks again after the pause, since the player may have left the menu meanwhile; then the
        // wait starts over.
        do
        {
            yield return Wait.Until(IsInMenu);
            yield return Wait.RealSeconds(patience);
        }
        while (!IsInMenu());
    }

    /// <summary>Whether the player is in a menu that loads no pictures itself.</summary>
    private bool IsInMenu() =>
        World.Get<Graphics>().HasWindow
        && (World.Interface.Screen<TermsDialog>() is not null
            || (World.Interface.Screen<StartMenu>() is not null && World.Interface.Screen<SideMenu>() is null or WelcomeAIManager));
}
