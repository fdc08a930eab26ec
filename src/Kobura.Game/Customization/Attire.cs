/*
 * Keeps the record of a person's clothes and turns it into their look. Show stores the record and
 * applies at once what is at hand, then starts routines for missing outfits, flags and online
 * creations. Each routine remembers the record it began with and changes nothing once Record
 * differs, so a slow download can't bring old clothes back.
 */
using Kobura.Engine;
using Kobura.Game.Customization.Handmade;
using Kobura.Game.Customization.Painting;
using Kobura.Game.Downloads;
using Kobura.Game.Npc;
using Kobura.Game.UserContent;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization;

/// <summary>Stores what a person wears. Change it with <see cref="Dresser.Dress"/>.</summary>
public sealed class Attire : Component
{
    public EquippedKoburaTransfer Record { get; private set; } = new();

    internal void Show(Person person, EquippedKoburaTransfer record)
    {
        Record = record;
        RefreshLook(person);
        HeldThings.Show(Object, record);
        if (OutfitKeys.HeroIdOf(record.uniformTexture_KEY) is { } id && QevAssetManager.CurrentKey(record.uniformTexture_KEY) is null)
        {
            StartRoutine(Fetch(id));
        }

        // Fetches only a chosen flag that has no file yet and that ClanFlags knows.
        if (record.flag_KEY != EquippedKobura.Nothing && !ClanFlags.doesFileExists(record.flag_directoryIDKEY) && ClanFlags.Find(record.flag_directoryIDKEY) is { } flag)
        {
            StartRoutine(Fetch(flag));
        }

        if (Paintings.OnlineNamesIn(record).Concat(HandmadeThings.OnlineNamesIn(record)).Any())
        {
            StartRoutine(KeepFetching(person));
        }
    }

    private void RefreshLook(Person person)
    {
        // Paintings go on first, handmade things on top of that result, and OtherClothes has the
        // last word on the outfit.
        var (look, before) = (World.Get<HandmadeThings>().PutOn(World.Get<Paintings>().PutOn(Dresser.LookOf(Record), Record), Record), person.Look);
        look = Object.Get<OtherClothes>()?.ReplaceOutfit(look) ?? look;
        // Accessories are compared item by item, then the rest with the old list put in, so that a
        // new list with equal contents doesn't count as a change.
        if (!look.Accessories.SequenceEqual(before.Accessories) || look with { Accessories = before.Accessories } != before)
        {
            person.Look = look;
        }
    }

    /// <summary>Asks again and again, as the server can withdraw paintings and handmade things.</summary>
    private IEnumerable<Wait> KeepFetching(Person person)
    {
        var asked = Record;
        // Ends when Show stores a different record, for which Show starts its own loop if needed.
        while (Record == asked)
        {
            yield return Wait.Run(World.Get<Paintings>().Fetch(asked, () => Record == asked));
            yield return Wait.Run(World.Get<HandmadeThings>().Fetch(asked, () => Record == asked));
            if (Record == asked)
            {
                RefreshLook(person);
            }

            yield return Wait.RealSeconds(SharedFiles.AnswerLifetimeSeconds);
        }
    }

    private IEnumerable<Wait> Fetch(JSONFlags.JSONFlag flag)
    {
        var asked = Record;
        var fetched = ClanFlags.Fetch(flag);
        yield return Wait.For(fetched);
        if (fetched.Result && Record == asked)
        {
            RefreshLook(Object.Get<Person>()!);
        }
    }

    private IEnumerable<Wait> Fetch(int id)
    {
        var asked = Record;
        var fetched = QevAssetManager.loadAsset(id);
        yield return Wait.For(fetched);
        if (fetched.Result is not null && Record == asked)
        {
            // Dresses the person anew with the same record instead of only refreshing the look.
            Object.Dress(asked);
        }
    }
}
