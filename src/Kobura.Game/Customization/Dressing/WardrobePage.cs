/*
 * Lets the player dress an avatar or a girl of the school and undo the changes. The look belongs
 * to the caller: handlers get it from _read, record an undo step, change it and hand it to _write.
 * Show fills the page for a shelf and Search for a text; both set _things and the slots that
 * colours apply to. Wear handles a single thing with its locks and purchases, while whole looks
 * end in Changed, which writes and then shows the shelf again. After a change from elsewhere,
 * Renew must be called.
 */
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Economy;
using Kobura.Game.Start;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Dressing;

public sealed partial class WardrobePage : Column
{
    /// <summary>
    /// Wear doesn't empty these slots: a click on a worn uniform, hair or eyes puts it on again.
    /// </summary>
    private static readonly string[] RequiredSlots = ["UNIFORM", "HAIR", "LENSE"];

    private readonly SideMenu _owner;
    private readonly Func<EquippedKobura> _read;
    private readonly Action<EquippedKobura> _write;
    private readonly bool _isGirl;
    private readonly List<SampleLook> _ideas;
    /// <summary>
    /// Looks as JSON, the newest on top. As text they stay the same when the look they were taken
    /// from is changed afterwards.
    /// </summary>
    private readonly Stack<string> _undoLooks = [];
    /// <summary>
    /// Set by the first press of Undo, whatever it did. From then on Undo no longer falls back on
    /// MenuAvatar.PreviousClothes.
    /// </summary>
    private bool _hasUndone;

    /// <summary>
    /// Longest pause in seconds between dyeings that share an undo step. Changes at 10.0, 11.0 and
    /// 12.4 make one step, as each pause is at most 1.5; one at 14.0 starts another.
    /// </summary>
    private const double UndoMergeSeconds = 1.5d;

    /// <summary>
    /// Time of the last dyeing. Negative infinity makes the next one start its own undo step.
    /// </summary>
    private double _dyedAt = double.NegativeInfinity;
    /// <summary>
    /// Index of the tab: 0 for whole looks, otherwise one more than the index in Shelf.All.
    /// </summary>
    private int _shelf;
    private IReadOnlyList<JSONUniform> _things = [];

    // Null until the server has sent the prices, and where nothing has a price.
    private ShopGoods? _goods;

    /// <summary>
    /// Slots that Color dyes. OfferColors sets them, and when there are none the colours are
    /// hidden.
    /// </summary>
    private IReadOnlyList<string> _dyedSlots = [];

    /// <param name="isGirl">Whether the page dresses a girl of the school, whose body and skin can't change.</param>
    public WardrobePage(SideMenu owner, Func<EquippedKobura> read, Action<EquippedKobura> write, bool isGirl = false)
    {
        (_owner, _read, _write, _isGirl) = (owner, read, write, isGirl);
        _ideas = [.. ResourceContainer.Instance.Rows<SampleLook>("JSONWeapon", "jsonQuessasLookSample_QZ").Where(i => Fits(i.uniform))];
        Build();
        // Build must have added the tabs by now. The page opens on the first shelf, not on the
        // whole looks.
        Show(1);
        if (HasPrices)
        {
            // The page is usable before the prices arrive. Until then LacksPrices holds back what
            // isn't free, and the refresh brings the cards up to date.
            ShopGoods.Load(owner, goods =>
            {
                _goods = goods;
                _list.Refresh();
            }, "clothes");
        }

        if (!isGirl && EditionHas.HeroOutfits)
        {
            owner.World.Routines.Start(FetchHeroOutfits());
        }
    }

    /// <summary>
    /// Called after a sample look, a random look, an undo step or the first clothes, but not after
    /// a single thing, a colour or a skin.
    /// </summary>
    public Action? WholeLookChanged { get; init; }

    public Action<bool>? PickerToggled { get; init; }

    /// <summary>Empty for the shelf of whole looks.</summary>
    public IReadOnlyList<string> ShelfSlots => _shelf == 0 ? [] : Shelf.All[_shelf - 1].Slots;

    public Action<string>? ViewWanted { get; init; }

    /// <param name="isOpen">Whether the player may wear a thing without buying it. Null allows all things that aren't locked.</param>
    public static void WearRandomLook(EquippedKobura worn, Random random, Func<JSONUniform, bool>? isOpen = null)
    {
        T Any<T>(IReadOnlyList<T> of) => of[random.Next(of.Count)];
        // Read before the clothes come off, since the new uniform must be of the same kind and the
        // other things are chosen to suit it.
        var kind = Dresser.KindOf(worn.uniform_KEY);
        Wearables.TakeOff(worn);
        // The required slots come first, then zero to three others in random order, as Next(4)
        // gives 0 to 3.
        foreach (string type in (string[])
        [
            .. RequiredSlots,
            .. Shelf.All.SelectMany(static s => s.Slots).Where(static s => s is not ("UNIFORM" or "HAIR" or "LENSE" or "FLAG" or "MERMAID"))
                .OrderBy(_ => random.Next()).Take(random.Next(4)),
        ])
        {
            // A pair stays a candidate just if both sides are unlocked and open. Without isOpen
            // the comparison is null != false, which is true, so then locks alone decide.
            var things = Shelf.All.First(s => s.Slots.Contains(type)).Things(kind).Where(t => t.type == type && (type != "UNIFORM" || Dresser.KindOf(t.key) == kind))
                .Select(ForBothFeet).Where(pair => pair.All(t => !Gates.IsLocked(t) && isOpen?.Invoke(t) != false)).ToList();
            // With no candidate the slot is left as it is. That happens for a left slot whose
            // things all have a right twin, as Things lists those under the right.
            foreach (var thing in things.Count > 0 ? Any(things) : [])
            {
                Wearables.PutOn(worn, thing);
            }
        }

        worn.SetColor("HAIR", Any(HairColors));
    }

    /// <summary>
    /// Boots and loose socks go on as a pair if the twin exists; a random look may have other
    /// things on one side.
    /// </summary>
    private static JSONUniform[] ForBothFeet(JSONUniform thing) =>
        (thing.type.StartsWith("BOOTS", StringComparison.Ordinal) || thing.type.StartsWith("LOOSE_SOCKS", StringComparison.Ordinal))
            && Shelf.OtherSide(thing) is { } other ? [thing, other] : [thing];

    private static bool CostsPoints => EditionHas.ClothesForPoints;

    /// <summary>
    /// True while prices apply but haven't arrived, when a missing purchase can't be told from an
    /// owned thing.
    /// </summary>
    private bool LacksPrices => HasPrices && _goods is null;

    private bool HasPrices => !_isGirl && (CostsPoints || EditionHas.ClothesOnAccount);

    /// <summary>
    /// Limits just the page of a girl, which offers uniforms of her body kind alone.
    /// </summary>
    private bool Fits(string uniform) => !_isGirl || Dresser.KindOf(uniform) == BodyKind.Girl;

    private void Show(int shelf)
    {
        _shelf = shelf;
        // Set silently, as the callbacks of the tabs and the search field lead back to this
        // method.
        _shelves.SetSilently(shelf);
        _search.SetSilently("");
        var kind = Dresser.KindOf(_read().uniform_KEY);

        // Affects just the order: for a boy, uniforms for boys come first and the rest keep their
        // order behind them.
        bool isBoy = !_isGirl && (kind == BodyKind.Boy || AllStaticMemberVariable.basicUser?.gender == "male");
        _things = shelf == 0 ? [] :
        [
            .. _heroOutfits.Where(h => ShelfSlots.Contains(h.type)),
            .. Shelf.All[shelf - 1].Things(kind).Where(t => t.type != "UNIFORM" || Fits(t.key))
                .OrderBy(t => isBoy && t.type == "UNIFORM" && Dresser.KindOf(t.key) != BodyKind.Boy),
        ];
        _found.Visible = false;
        ShowFoot(shelf > 0 && Shelf.All[shelf - 1].HasSides, shelf > 0 && !_isGirl && Shelf.All[shelf - 1].Icon == "paint");
        _skin.Visible = shelf > 0 && !_isGirl && Shelf.All[shelf - 1].Slots.Contains("LENSE");
        if (shelf == 0)
        {
            _list.Show(_ideas, IdeaCard);
        }
        else
        {
            _list.Show(_things, ThingCard);
        }

        var worn = _read();

        // Includes worn things that the shelf doesn't list, such as a boy's haircut while the avatar wears a skirt.
        var all = shelf == 0 ? [] : _things.Concat(Wearables.All.Where(t => Shelf.All[shelf - 1].Slots.Contains(t.type)));
        // Offers colours for the first worn thing that can be dyed. If there is none, null hides
        // them.
        OfferColors(all.FirstOrDefault(t => OutfitSlot.Find(t.type)!.HasColor && IsWorn(worn, t)));
        Describe();
    }

    /// <summary>
    /// Looks through all shelves, whichever is open. Clearing the text returns to the open shelf.
    /// </summary>
    private void Search()
    {
        string part = _search.Text.Trim();
        if (part.Length == 0)
        {
            Show(_shelf);
            return;
        }

        var kind = Dresser.KindOf(_read().uniform_KEY);
        string InWords(string text) => _owner.Interface.Language?.Invoke(text) ?? text;
        // Adds words that the name lacks, in the player's language, so that a search for trousers
        // finds uniforms that have them and "Short" finds the hair offered to a boy's body.
        string Said(JSONUniform thing) =>
            InWords(thing.name) + (thing.type == "UNIFORM" && Dresser.HasTrousers(thing.key) ? " " + InWords("Trousers")
                : thing.type == "HAIR" && kind == BodyKind.Boy ? " " + InWords("Short")
                : "");
        _things = [.. Shelf.All.SelectMany(s => s.Things(kind))
            .Where(t => (t.type != "UNIFORM" || Fits(t.key)) && Said(t).Contains(part, StringComparison.CurrentCultureIgnoreCase))];
        _skin.Visible = false;
        ShowFoot(
            _things.Any(static t => t.type.EndsWith("_LEFT", StringComparison.Ordinal) || t.type.EndsWith("_RIGHT", StringComparison.Ordinal)), isPaintable: false);
        (_found.Text, _found.Visible) = ($"{_things.Count} found", true);
        _list.Show(_things, ThingCard);
        // The results can come from many slots, so no colours are offered until one of them is put
        // on.
        OfferColors(null);
    }

    /// <summary>
    /// A thing with two sides counts as worn if either side is, so the one card for a pair is
    /// selected even when just the left is on.
    /// </summary>
    internal static bool IsWorn(EquippedKobura worn, JSONUniform thing) => thing.type switch
    {
        // Several keys can have the same model.
        "UNIFORM" or "HAIR" => Dresser.ModelOf(thing.type, worn[thing.type]) == Dresser.ModelOf(thing.type, thing.key),
        _ => worn[thing.type] == thing.key || (Shelf.OtherSide(thing) is { } other && worn[other.type] == other.key),
    };

    /// <summary>
    /// Puts a thing on, or takes it off if it is worn. The shop, the lock, unknown prices and a
    /// missing purchase are checked in turn, and each ends the call before the look is changed.
    /// </summary>
    private void Wear(JSONUniform thing)
    {
        if (_unownedPrices.ContainsKey(thing))
        {
            Open("outfit-shop");
            return;
        }

        if (Gates.IsLocked(thing))
        {
            _owner.Interface.Notice(Gates.LockReason(thing), Roles.Failure);
            return;
        }

        var worn = _read();
        // A thing without a twin ignores the choice of side. Since the card may stand for either
        // side, RightOf sorts the two out: index 1 takes the right one and index 2 the other.
        JSONUniform[] chosen = Shelf.OtherSide(thing) is not { } other
            ? [thing]
            : _sides.Index switch { 0 => [thing, other], 1 => [RightOf(thing, other)], _ => [RightOf(thing, other) == thing ? other : thing] };
        if (LacksPrices && !chosen.All(t => IsFree(t, worn)))
        {
            MenuAvatar.TellNoPrices(_owner.World);
            return;
        }

        // Must be taken before the changes below, as it becomes the undo step.
        string before = Records.ToJson(worn);

        // While the picker is open for this slot, a click on the worn thing keeps it on and offers
        // its colours instead of taking it off.
        bool isDyed = _picker.Visible && _dyedSlots.Contains(thing.type);
        // All chosen sides must be on. With "Both" chosen and just the right one worn, the click
        // adds the left instead of taking the right off.
        bool isTakenOff = !RequiredSlots.Contains(thing.type) && !isDyed && chosen.All(t => worn[t.type] == t.key);
        // Taking off needs no purchase, so it skips this check.
        if (!isTakenOff && chosen.Select(MissingPurchase).OfType<Good>().FirstOrDefault() is { } good)
        {
            // Each side of a pair is bought separately.
            Get(thing, good);
            return;
        }

        foreach (var each in chosen)
        {
            if (isTakenOff)
            {
                worn[each.type] = EquippedKobura.Nothing;
            }
            else
            {
                Wearables.PutOn(worn, each);
            }
        }

        _undoLooks.Push(before);
        _write(worn);
        if (isTakenOff)
        {
            OfferColors(null);
        }
        else
        {
            // Comes after _write, as it reads the look again to see what is worn.
            OfferColors(thing, chosen);
            TellWherePaintingIs(before, worn);
            // A search result can belong to a shelf other than the open one, so the view has to
            // turn to the thing's own.
            if (_search.Text.Length > 0)
            {
                ViewWanted?.Invoke(ViewOf(Shelf.All.First(s => s.Slots.Contains(thing.type))));
            }
        }

        _list.Refresh();
        Describe();
    }

    private void TellWherePaintingIs(string before, EquippedKobura worn)
    {
        var had = Records.FromJson<EquippedKobura>(before).STREAMING_TEXTURE_ASSET;
        // Tells the player if at least one body part had a painting before and has none now.
        if (PaintedPart.All.Any(p => had.IdOf(p).Length > 0 && worn.STREAMING_TEXTURE_ASSET.IdOf(p).Length == 0))
        {
            _owner.Interface.Notice("Your painting is kept under \"Paint your own\". Undo puts it on again.");
        }
    }

    /// <summary>
    /// Null means either owned or prices unknown, so callers that must tell these apart look at
    /// LacksPrices first.
    /// </summary>
    private Good? MissingPurchase(JSONUniform thing) => _goods?.MissingPurchase(thing.key);

    internal static bool IsFree(JSONUniform thing, EquippedKobura worn) => thing.price == 0 || IsWorn(worn, thing);

    /// <summary>
    /// Both ways call Wear again once the thing is owned. For a pair with two missing purchases,
    /// that call then asks for the second side.
    /// </summary>
    private void Get(JSONUniform thing, Good good)
    {
        if (CostsPoints)
        {
            Offer(thing, good);
        }
        else
        {
            Unlock(thing, good);
        }
    }

    /// <summary>The thing costs nothing; the server only records its owner.</summary>
    private void Unlock(JSONUniform thing, Good good) => WebApi.Ask(_owner, "simpleEcho", [new("key", good.Item)], reply =>
    {
        _owner.Interface.Notice(reply.Message.Length > 0 ? reply.Message : ApiReply.GeneralError, reply.IsOk ? Roles.Success : Roles.Failure);
        // Wear takes off what is already worn, so a second reply for the same thing must not call
        // it again. IsOwned is set first, or Wear would find the purchase missing and ask once
        // more.
        if (reply.IsOk && !good.IsOwned)
        {
            good.IsOwned = true;
            Wear(thing);
            AdsEngine.ShowAd();
        }
    });

    private void Offer(JSONUniform thing, Good good) => Purse.Offer(_owner.World, "Buy it?", $"It costs {good.Price} loyalty points and stays yours.", good.Price, () =>
        Purse.Buy(_owner, "subtractLoyalty", [new("item", good.Item)], isBought =>
        {
            // Or-assignment keeps an owned thing owned if a later attempt fails.
            good.IsOwned |= isBought;
            if (isBought)
            {
                Wear(thing);
                AdsEngine.ShowAd30();
            }
        }));

    private static JSONUniform RightOf(JSONUniform one, JSONUniform other) => one.type.EndsWith("_RIGHT", StringComparison.Ordinal) ? one : other;

    private void Wear(SampleLook idea)
    {
        var worn = _read();
        // A separate copy, which stays as it was while the idea changes the look. RemoveFrom needs
        // both to put old things back.
        var before = AddUndoStep(worn);
        idea.PutOn(worn);
        if (HasPrices)
        {
            MenuAvatar.TellUnpaid(_owner.World, UnpaidClothes.RemoveFrom(worn, before, _goods), _goods);
        }

        Changed(worn);
    }

    private void WearRandomLook()
    {
        var worn = _read();
        var before = AddUndoStep(worn);
        // Before the prices arrive, just free things and those worn at the start are drawn. It
        // must be the copy, as the look itself is stripped during the draw.
        WearRandomLook(worn, _owner.World.Random, t => LacksPrices ? IsFree(t, before) : MissingPurchase(t) is null);
        ViewWanted?.Invoke("UNIFORM");
        Changed(worn);
    }

    public void AddUndoStep() => AddUndoStep(_read());

    public EquippedKobura AddUndoStep(EquippedKobura worn)
    {
        _undoLooks.Push(Records.ToJson(worn));
        // Parsed from the text just pushed, so the caller gets a copy that doesn't change with the
        // look.
        return Records.FromJson<EquippedKobura>(_undoLooks.Peek());
    }

    private void Undo()
    {
        // Without this, a dyeing within 1.5 seconds would join a step that is already gone from
        // the stack and couldn't be undone.
        _dyedAt = double.NegativeInfinity;
        if (_undoLooks.TryPop(out string? before))
        {
            Changed(Records.FromJson<EquippedKobura>(before));
        }
        else if (!_isGirl && !_hasUndone && MenuAvatar.PreviousClothes is { } own)
        {
            // The player put on a whole look elsewhere, such as in a contest.
            MenuAvatar.Wear(_owner.World, own);
            Show(_shelf);
        }
        else
        {
            _owner.Interface.Notice("Nothing has changed yet");
        }

        _hasUndone = true;
    }

    private void TakeAllOff()
    {
        var worn = _read();
        string before = Records.ToJson(worn);
        Wearables.TakeOff(worn);
        // If nothing came off, the button offers the first clothes instead. On a girl's page it
        // goes on and writes the look unchanged.
        if (!_isGirl && Records.ToJson(worn) == before)
        {
            _owner.Interface.Ask("Your first clothes again?", "Uniform, hair and eyes go back to how they were at the start.", "Put them on", WearFirst, "Not yet");
            return;
        }

        _undoLooks.Push(before);
        _write(worn);
        Show(_shelf);
    }

    private void WearFirst()
    {
        var (worn, first) = (_read(), JSONMiyaneKoburaCustomization.createDefaultOutfit().equippedKobura);
        AddUndoStep(worn);
        // Slots whose first key isn't a known wearable are skipped and keep what they have.
        foreach (var thing in OutfitSlot.All.Select(slot => Wearables.Find(slot.Key(first))).OfType<JSONUniform>())
        {
            Wearables.PutOn(worn, thing);
        }

        // Covers all slots, also those skipped above.
        foreach (var slot in OutfitSlot.All)
        {
            slot.SetColor(worn, slot.ColorOf(first));
        }

        Changed(worn);
    }

    /// <summary>
    /// Writing comes first, as Show reads the look again to mark what is worn.
    /// </summary>
    private void Changed(EquippedKobura worn)
    {
        _write(worn);
        Show(_shelf);
        WholeLookChanged?.Invoke();
    }

    private void Color(Color color)
    {
        var worn = _read();
        double now = _owner.World.Time.RealNow;
        // Changes that follow closely, as when the player drags in the picker, share the step
        // taken before the first of them.
        if (now - _dyedAt > UndoMergeSeconds)
        {
            AddUndoStep(worn);
        }

        _dyedAt = now;
        foreach (string slot in _dyedSlots)
        {
            worn.SetColor(slot, color);
        }

        _write(worn);
        Describe();
    }

    private void WearSkin(int tone)
    {
        var worn = _read();
        // Each click makes its own undo step; tones aren't merged as colours are.
        AddUndoStep(worn);
        worn.skin = tone;
        _write(worn);
        Describe();
    }

    /// <param name="thing">Null hides the colours.</param>
    private void OfferColors(JSONUniform? thing, params IReadOnlyList<JSONUniform> chosen)
    {
        var worn = _read();
        JSONUniform?[] pair = [.. chosen, thing, thing is null ? null : Shelf.OtherSide(thing)];
        // With chosen sides, just those are dyed: for [left], Take(1) drops the thing and its twin
        // behind it. Without them, Take(2) covers both. Nulls and things that aren't worn or can't
        // be dyed fall out.
        _dyedSlots = [.. pair.Take(chosen.Count > 0 ? chosen.Count : 2).OfType<JSONUniform>()
            .Where(t => OutfitSlot.Find(t.type)!.HasColor && IsWorn(worn, t)).Select(static t => t.type)];
        _colors.Visible = _dyedSlots.Count > 0;
        // An open picker stays open while there is something to dye, and closes otherwise.
        ShowPicker(_picker.Visible && _colors.Visible);
    }

    /// <summary>
    /// Brings the marks of skins and colours in line with the look. The first dyed slot stands for
    /// all of them, and the picker is set silently so that showing a colour doesn't dye anything.
    /// </summary>
    public void Describe()
    {
        var worn = _read();
        for (int i = 0; i < _skins.Count; i++)
        {
            _skins[i].Selected = i == worn.skin;
        }

        if (_dyedSlots.Count > 0)
        {
            var color = worn.GetColor(_dyedSlots[0]);
            _picker.SetSilently(color);
            for (int i = 0; i < _spots.Count; i++)
            {
                _spots[i].Selected = Palette[i] == color;
            }
        }
    }

    /// <summary>Must be called when the look was changed outside this page. Clears the undo steps.</summary>
    public void Renew()
    {
        // The steps lead back to looks from before the outside change, so undoing them would
        // discard it.
        _undoLooks.Clear();
        Show(_shelf);
    }
}
