/*
 * Carries out what players and moderators do with creations, from upload and download to hand-in,
 * decision and deletion. A creation has a positive number. Once it is public, its maker's edits go
 * to a second record with the negated number, which VersionToChange makes and hands in, and which
 * Decide or TakeBack copies back through AdoptNewVersion. A CreationMark records that a player has
 * liked, reported or downloaded something, so that repeats don't count. Some steps change tracked
 * objects, which the caller has to save, while ExecuteUpdate and ExecuteDelete write at once, so a
 * transaction has to hold them together.
 */
using Kobura.Protocol.Creations;
using Kobura.Protocol.Economy;
using Kobura.Protocol.Social;
using Kobura.Server.Creations.Kinds;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.Social;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Creations;

/// <summary>Methods that change something need a transaction.</summary>
public sealed partial class CreationStore(KoburaDb db, Letters letters)
{
    /// <summary>
    /// From this many reports on, a code stops working, CodeOf gives out none, and a public
    /// creation appears in the moderators' list.
    /// </summary>
    internal const int ReportsToHide = 3;

    private DbSet<Creation> All => db.Set<Creation>();

    /// <summary>
    /// Changed versions have negative numbers and so take up no place.
    /// </summary>
    public Task<int> Taken(Player owner, CreationKind kind, string edition) =>
        All.CountAsync(c => c.PlayerId == owner.Id && c.Kind == kind.Name && c.Edition == edition && c.Number > 0);

    /// <summary>
    /// The places apply to each edition separately, as Taken counts them. If a kind has 10, the
    /// skill makes it 20.
    /// </summary>
    public async Task<int> Places(Player owner, CreationKind kind) =>
        kind.PlacesPerPlayer * (await db.Owns(owner.Id, Possession.Skill, "xxl_storage") ? 2 : 1);

    /// <summary>Returns null if all places are taken.</summary>
    public async Task<Creation?> Upload(Player owner, CreationKind kind, string edition, CreationDraft draft)
    {
        CheckSize(kind, draft.Data);
        if (await Taken(owner, kind, edition) >= await Places(owner, kind))
        {
            return null;
        }

        // The cast to int? makes the maximum of no rows null instead of an error, so the first
        // creation gets number 1. Gaps aren't filled: after 1 and 3 comes 4.
        int last = await All.Where(c => c.PlayerId == owner.Id && c.Kind == kind.Name && c.Edition == edition)
            .MaxAsync(static c => (int?)c.Number) ?? 0;
        // ReadyMade as the text marks a creation that only administrators may refuse, so an upload
        // can't carry it.
        var creation = new Creation
        {
            PlayerId = owner.Id,
            Kind = kind.Name,
            Edition = edition,
            Number = last + 1,
            Name = draft.Name,
            NameKey = Key(draft.Name),
            Category = draft.Category,
            Text = draft.Text == ListedCreation.ReadyMade ? "" : draft.Text,
            Saved = DateTime.UtcNow,
        };
        All.Add(creation);
        // The database assigns the Id here, and the content and facets below need it. Those two
        // are left for the caller to save.
        await db.SaveChangesAsync();
        db.Add(new CreationContent { CreationId = creation.Id, Picture = draft.Picture, Data = draft.Data });
        StoreFacts(creation, kind, draft.Data);
        return creation;
    }

    /// <summary>
    /// A changed version can't be reached by its own id, because the number has to be positive.
    /// Another player's creation gives the same refusal as one that doesn't exist.
    /// </summary>
    public async Task<Creation> Own(Player player, CreationKind kind, long id) =>
        await All.SingleOrDefaultAsync(c => c.Id == id && c.Kind == kind.Name && c.PlayerId == player.Id && c.Number > 0)
            ?? throw Missing(kind);

    /// <param name="isOnPurpose">
    /// True if the player asks to see the creation, false if a game loads it for another player's look or a photo on a wall. If false, a
    /// moderator's right to see unpublished creations only covers those that this moderator has downloaded.
    /// </param>
    public async Task<Creation> Visible(Player player, CreationKind kind, long id, bool isOnPurpose = true)
    {
        // A photo that a game loads by itself stays hidden if the player has blocked its maker.
        // Asking for it on purpose passes this check.
        if (!isOnPurpose && kind is PhotoKind
            && await db.Set<Acquaintance>().AnyAsync(a => a.PlayerId == player.Id && a.IsBlocked && All.Any(c => c.Id == id && c.PlayerId == a.OtherId)))
        {
            throw Missing(kind);
        }

        bool decides = MayDecide(player, kind) && (isOnPurpose || await Marks(id, CreationMark.Download).AnyAsync(m => m.PlayerId == player.Id));
        // The first query covers the maker, the public and the moderators. If it finds nothing, an
        // earlier opening by code can still give access. A moderator's right covers a private
        // creation only once it has a report.
        return await All.SingleOrDefaultAsync(c => c.Id == id && c.Kind == kind.Name
            && (c.PlayerId == player.Id || c.State == CreationState.Public || (decides && (c.State != CreationState.Private || c.Reports > 0))))
            ?? await Opened(player, kind, id)
            ?? throw Missing(kind);
    }

    public static bool MayDecide(Player player, CreationKind kind) => kind.OnlyAdminsDecide ? player.IsAdmin : player.IsModerator;

    /// <summary>Makers see their newest version, even if moderators haven't checked it.</summary>
    public async Task<Creation> Seen(Player player, CreationKind kind, long id, bool isOnPurpose = true)
    {
        var creation = await Visible(player, kind, id, isOnPurpose);
        // For a maker the result can have another id than the one asked for, so callers have to
        // read the content by creation.Id.
        return creation.PlayerId == player.Id ? await NewVersionOf(creation) ?? creation : creation;
    }

    /// <summary>
    /// False for the player's own creations and for those with a download mark. An id that doesn't
    /// exist counts as new.
    /// </summary>
    public async Task<bool> IsNewTo(Player player, long id) =>
        !await All.AnyAsync(c => c.Id == id && (c.PlayerId == player.Id || Marks(id, CreationMark.Download).Any(m => m.PlayerId == player.Id)));

    /// <param name="isOnPurpose">As for <see cref="Visible"/>. If false, a moderator's download doesn't count as a look at the creation.</param>
    public async Task<string> Download(Player player, CreationKind kind, long id, bool isOnPurpose = true)
    {
        var creation = await CountDownload(player, kind, id, isOnPurpose);
        return await db.Set<CreationContent>().Where(c => c.CreationId == creation.Id).Select(static c => c.Data).SingleAsync();
    }

    public async Task<Creation> CountDownload(Player player, CreationKind kind, long id, bool isOnPurpose)
    {
        // The lock comes before the creation is read, so that the mark set below stands for the
        // content the moderator really gets.
        if (isOnPurpose && MayDecide(player, kind))
        {
            await LockMaker(id);
        }

        var creation = await Seen(player, kind, id, isOnPurpose);
        // Mark comes last because it stores the download. It returns false for a repeat, so ten
        // downloads in a row by one player add 1.
        if (creation.PlayerId != player.Id && (isOnPurpose || !MayDecide(player, kind)) && await Mark(player, creation, CreationMark.Download))
        {
            // The database adds to its own value, so two downloads at the same moment both count.
            // The object in memory keeps the old number.
            await All.Where(c => c.Id == id).ExecuteUpdateAsync(static set => set.SetProperty(static c => c.Downloads, static c => c.Downloads + 1));
        }

        return creation;
    }

    public async Task<string> Picture(Player player, CreationKind kind, long id, bool isOnPurpose = true)
    {
        var creation = await Seen(player, kind, id, isOnPurpose);
        return await db.Set<CreationContent>().Where(c => c.CreationId == creation.Id).Select(static c => c.Picture).SingleAsync();
    }

    public async Task<string[]> Pictures(Player player, CreationKind kind, long id)
    {
        var creation = await Seen(player, kind, id);
        var all = await db.Set<CreationContent>().Where(c => c.CreationId == creation.Id).Select(static c => new { c.Picture, c.MorePictures })
            .SingleAsync();
        return Split(all.Picture, all.MorePictures);
    }

    public async Task Rename(Player player, CreationKind kind, long id, string name)
    {
        // If the creation is public, the new name goes to the changed version, and others keep
        // seeing the old one.
        var creation = await VersionToChange(player, kind, id);
        (creation.Name, creation.NameKey, creation.Saved) = (name, Key(name), DateTime.UtcNow);
    }

    public async Task Replace(Player player, CreationKind kind, long id, string data, string picture)
    {
        CheckSize(kind, data);
        var creation = await VersionToChange(player, kind, id);
        var content = await ContentOf(creation);
        (content.Data, creation.Saved) = (data, DateTime.UtcNow);
        AddPicture(content, kind, picture);
        // If a public creation is at version 4, its changed version becomes 5 and the one in use
        // stays at 4 until Copy brings the 5 over.
        creation.Version++;
        // The old facets go at once, and StoreFacts adds the new ones for the next save.
        await db.Set<CreationFacet>().Where(f => f.CreationId == creation.Id).ExecuteDeleteAsync();
        // This takes the id asked for, because the marks of players who opened the creation belong
        // to the version in use, not to the changed one.
        await RevokeAccess(id);
        StoreFacts(creation, kind, data);
    }

    public async Task AddPicture(Player player, CreationKind kind, long id, string picture)
    {
        var creation = await VersionToChange(player, kind, id);
        AddPicture(await ContentOf(creation), kind, picture);
        creation.Saved = DateTime.UtcNow;
    }

    public async Task DeletePicture(Player player, CreationKind kind, long id, int index)
    {
        // An administrator may change the maker's record itself, so the lock keeps the maker from
        // replacing it at the same time.
        if (player.IsAdmin)
        {
            await LockMaker(id);
        }

        var creation = await Visible(player, kind, id);
        // The maker's change of a public creation goes to a changed version and so to the
        // moderators. An administrator's change takes effect directly.
        creation = creation.PlayerId == player.Id ? await VersionToChange(player, kind, id)
            : player.IsAdmin ? creation
            : throw new Refusal("You may not do this");
        var content = await ContentOf(creation);
        var all = Split(content.Picture, content.MorePictures).ToList();
        if (all.Count < 2 || index >= all.Count)
        {
            throw new Refusal("One picture has to stay");
        }

        // Index 0 is the main picture. Once it is removed, the next one takes its place.
        all.RemoveAt(index);
        StorePictures(content, all);
        creation.Saved = DateTime.UtcNow;
    }

    public async Task Delete(Player player, CreationKind kind, long id)
    {
        var creation = await Own(player, kind, id);
        CheckUse(creation, kind);
        await CheckReports(creation);
        if (kind.IsHeldWhileChecked && creation.State == CreationState.HandedIn)
        {
            throw new Refusal("An administrator looks at it. Take it back first");
        }

        // Upload gives a number out again if it was the highest. A changed version left behind
        // would then pass for one of the new creation.
        if (await NewVersionOf(creation) is { } next)
        {
            All.Remove(next);
        }

        All.Remove(creation);
    }

    /// <summary>Before an account is deleted, its creations that others use get the game's own account as their owner.</summary>
    public async Task LeaveToOthers(Player maker)
    {
        long heir = await db.Nobody.SingleAsync();
        // The id keeps the new numbers apart from each other and above HighestNumber: id 40 gets
        // HighestNumber + 40. Changed versions have negative numbers and stay with the maker.
        await All.Where(c => c.PlayerId == maker.Id && c.State == CreationState.Public && c.Number > 0 && CreationKind.Lasting.Contains(c.Kind))
            .ExecuteUpdateAsync(set => set.SetProperty(static c => c.PlayerId, heir).SetProperty(static c => c.Number, static c => ReadyMade.HighestNumber + (int)c.Id));
    }

    public async Task SetTraits(Player player, CreationKind kind, long id, CreationTraits traits)
    {
        var creation = await Own(player, kind, id);
        if (creation.State is CreationState.HandedIn or CreationState.Public)
        {
            throw new Refusal("This can't be changed any more");
        }

        // This replaces the old traits altogether. A player can set these two, and Plain, which a
        // moderator gives in Decide, is dropped.
        creation.Traits = traits & (CreationTraits.Unlisted | CreationTraits.Reusable);
    }

    public async Task<CreationState> HandIn(Player player, CreationKind kind, long id)
    {
        var creation = await Own(player, kind, id);
        if (!kind.IsShared)
        {
            throw new Refusal("This can't be shared");
        }

        if (kind.IsBuilt && player.BannedFromBuilding)
        {
            throw new Refusal("You may not build with others");
        }

        await CheckSkill(player, kind, creation.Edition);
        if (kind.RunesToShare > 0
            && await db.Possessions.CountAsync(p => p.PlayerId == player.Id && (p.Kind == Possession.Rune || p.Kind == Possession.KxRune)) < kind.RunesToShare)
        {
            throw new Refusal($"You need {kind.RunesToShare} runes for this. You keep them. Some may be ready: More, Runes."
                + (kind is WorldKind ? " Friends see a world as soon as you load it in a room of your own." : ""));
        }

        // If WeightToShare is null, the pattern fails and nothing is checked. The limits
        // themselves are allowed: from 10 to 50, a weight of 10 passes and 9 doesn't.
        if (kind.WeightToShare is var (least, most) && (creation.Weight < least || creation.Weight > most))
        {
            throw new Refusal($"It must weigh from {least} to {most} to be shown to others. It weighs {creation.Weight}.");
        }

        // A public creation stays public, since VersionToChange hands in its edits. A refused one
        // goes back to the moderators.
        if (creation.State != CreationState.Public)
        {
            creation.State = CreationState.HandedIn;
        }

        return creation.State;
    }

    public async Task<CreationState> TakeBack(Player player, CreationKind kind, long id)
    {
        var creation = await Own(player, kind, id);
        CheckUse(creation, kind);
        await RevokeAccess(id);
        creation.Code = null;
        // This needs the old state, so it comes before the change to Private. Reports on an
        // unpublished creation stay, and with them its place in the moderators' list.
        creation.Reports = creation.State == CreationState.Public ? 0 : creation.Reports;
        // A creation that isn't public is edited in place, so a waiting version must not remain as
        // a second record. Its content replaces the old one.
        await AdoptNewVersion(creation);
        return creation.State = CreationState.Private;
    }

    /// <param name="rating">Stars, 1 to 5; 0 keeps the present ones.</param>
    /// <param name="listed">Time of the last change that the moderator saw in the list, in ticks; null if unknown.</param>
    public async Task<Creation> Decide(
        Player moderator, CreationKind kind, long id, bool approve, int rating = 0, string category = "", bool isPlain = false, long? listed = null)
    {
        if (!MayDecide(moderator, kind))
        {
            throw new Refusal("You may not do this");
        }

        await LockMaker(id);
        // The id can be that of a changed version, which waits here as a record of its own.
        var creation = await All.SingleOrDefaultAsync(c => c.Id == id && c.Kind == kind.Name
            && (c.State == CreationState.HandedIn || c.State == CreationState.Public || c.Reports > 0))
                ?? throw Missing(kind);
        // VersionToChange deletes the staff's download marks at each edit, so a mark shows that
        // this moderator has fetched the content since then. If listed is null, the comparison of
        // times passes. Refusals and the moderator's own creations need neither check.
        if (approve && creation.PlayerId != moderator.Id && ((listed ?? creation.Saved.Ticks) != creation.Saved.Ticks
            || !await Marks(id, CreationMark.Download).AnyAsync(m => m.PlayerId == moderator.Id)))
        {
            // A creation's picture in the list may differ from its content, and the maker may have replaced both since the moderator saw them.
            throw new Refusal("Look at it as it is now, then let everybody see it");
        }

        // Creations of the game and of deleted accounts have no maker who could hand them in again.
        // A refusal therefore leaves them in the moderators' list.
        bool isNobodys = await db.Nobody.ContainsAsync(creation.PlayerId);
        if (!approve && creation.Text == ListedCreation.ReadyMade && !moderator.IsAdmin)
        {
            throw new Refusal("You may not do this");
        }

        if (!approve)
        {
            // The strike is written at once, and a later approval doesn't take it back.
            await db.Players.Where(p => p.Id == creation.PlayerId).ExecuteUpdateAsync(static set => set.SetProperty(p => p.Strikes, p => p.Strikes + 1));

            // Otherwise the moderators' games would show a refused creation on other players as soon as it is handed in again.
            await ForgetViewsAndReports(creation);
            await RevokeAccess(creation.Id);
        }

        // Both facts are kept now, because creation may be swapped for the version in use and its
        // state is overwritten below.
        bool isNewVersion = creation.Number < 0, waited = creation.State == CreationState.HandedIn;
        if (isNewVersion && approve)
        {
            creation = await OtherVersion(creation) ?? throw Missing(kind);
        }

        // Two cases copy. An approved change goes into the version in use, and a refused creation
        // takes over its waiting change, so the maker keeps one record with the latest content. If
        // the change itself is refused, or the version in use is approved while a change waits,
        // both records stay.
        if (isNewVersion == approve)
        {
            await AdoptNewVersion(creation);
        }

        // After many reports about a creation that only friends can open, an approval doesn't make it public.
        bool isForAll = creation.State == CreationState.Public
            || (creation.State == CreationState.HandedIn && creation is not { Code: not null, Reports: >= ReportsToHide });
        (creation.State, creation.Reports) = (!approve ? isNobodys ? CreationState.HandedIn : CreationState.Refused : isForAll ? CreationState.Public : CreationState.Private, 0);
        // The maker hears of each refusal and of the answer to a hand-in. Approving a public
        // creation that was merely reported sends nothing.
        if (waited || !approve)
        {
            string news = creation.State == CreationState.Public ? $"Everybody can see \"{creation.Name}\" now"
                : approve ? $"Your friends can see \"{creation.Name}\" again"
                : isNewVersion ? $"The new version of \"{creation.Name}\" wasn't accepted. Others go on using the old one."
                : $"Others can't see \"{creation.Name}\": the moderators didn't accept it";
            await letters.Send(creation.PlayerId, null, Letter.Notice, news);
        }

        (creation.Rating, creation.Category) = (rating > 0 ? rating : creation.Rating, category.Length > 0 ? category : creation.Category);
        // Rating and category keep their old values if none are given, but Plain is set or cleared
        // by each decision.
        creation.Traits = isPlain ? creation.Traits | CreationTraits.Plain : creation.Traits & ~CreationTraits.Plain;
        return creation;
    }

    public async Task<bool> ToggleLike(Player player, CreationKind kind, long id)
    {
        bool likes = await Toggle(player, kind, id, CreationMark.Like);
        // Toggle tells whether the like is there now, so the count moves up or down by 1.
        int more = likes ? 1 : -1;
        await All.Where(c => c.Id == id).ExecuteUpdateAsync(set => set.SetProperty(static c => c.Likes, c => c.Likes + more));
        return likes;
    }

    public Task<bool> ToggleFavourite(Player player, CreationKind kind, long id) => Toggle(player, kind, id, CreationMark.Favourite);

    public async Task Report(Player player, CreationKind kind, long id)
    {
        // Players can still report a creation after they have blocked the maker or ended the friendship.
        var creation = await WithWorkingCode(kind).SingleOrDefaultAsync(c => c.Id == id && Marks(id, CreationMark.Opened).Any(m => m.PlayerId == player.Id))
            ?? await Visible(player, kind, id);
        // Mark runs before the second condition, so a report that doesn't count is stored too and
        // can't be repeated. An unpublished creation's first report counts from anybody. After
        // that, and for public ones, only verified players add to the number: two unverified
        // players and then a verified one make 2.
        if (creation.PlayerId != player.Id && await Mark(player, creation, CreationMark.Report)
            && (player.Verified || creation is { State: not CreationState.Public, Reports: 0 }))
        {
            await All.Where(c => c.Id == id).ExecuteUpdateAsync(static set => set.SetProperty(c => c.Reports, c => c.Reports + 1));
        }
    }

    /// <summary>
    /// Delete and TakeBack ask this. Decide doesn't, so moderators can still refuse such a
    /// creation.
    /// </summary>
    private static void CheckUse(Creation creation, CreationKind kind)
    {
        if (kind.IsLasting && creation.State == CreationState.Public)
        {
            throw new Refusal("Others use it already. Ask an administrator to take it down.");
        }
    }

    private async Task CheckReports(Creation creation)
    {
        // While there is staff to look at the reports, the maker can't change or delete an
        // unpublished creation that has some. Edits of a public one go to a changed version and
        // leave the reported content as it is.
        if (creation is { State: not CreationState.Public, Reports: > 0 } && await db.Staff.AnyAsync())
        {
            throw new Refusal("This can't be changed any more");
        }
    }

    private async Task CheckSkill(Player player, CreationKind kind, string edition)
    {
        // A kind without a sharing skill passes, and so does a player who owns the skill. The
        // queries below run for the others.
        if (kind.SharingSkill is { } skill && !await db.Owns(player.Id, Possession.Skill, skill.Key))
        {
            int wins = await db.Possessions.CountAsync(p => p.PlayerId == player.Id && p.Kind == Possession.Wheel);
            // In this edition, FreeSharing can waive the skill, going by the wins counted above
            // and the player's streak record.
            if (edition != "QZ" || !FreeSharing.IsEarned(wins, player.PlayStreakRecord))
            {
                int price = PriceList.All.Values.First(g => g.Kind == Possession.Skill && g.Key == skill.Key).Price;
                throw new Refusal($"Buy the skill \"{skill.Title}\" first: More, Skills. It costs {price} loyalty points, and you have {player.Loyalty}.");
            }
        }
    }

    private async Task<bool> Toggle(Player player, CreationKind kind, long id, string mark)
    {
        var creation = await Visible(player, kind, id);
        // Mark returns true if it has added the mark. Otherwise the mark was there already and is
        // deleted, and the one deleted row makes the result false.
        return await Mark(player, creation, mark)
            || await db.Set<CreationMark>().Where(m => m.PlayerId == player.Id && m.Kind == mark && m.CreationId == id).ExecuteDeleteAsync() == 0;
    }

    private async Task<bool> Mark(Player player, Creation creation, string mark)
    {
        // This asks the database, so a mark that was added but not saved yet isn't found. The key
        // of CreationMark allows one mark for each player, kind and creation, so a duplicate can't
        // be stored.
        if (await db.Set<CreationMark>().AnyAsync(m => m.PlayerId == player.Id && m.Kind == mark && m.CreationId == creation.Id))
        {
            return false;
        }

        db.Add(new CreationMark { PlayerId = player.Id, Kind = mark, CreationId = creation.Id });
        return true;
    }

    private void StoreFacts(Creation creation, CreationKind kind, string data)
    {
        var facts = kind.Read(data);
        creation.Weight = facts.Weight;
        // Facets of the data and of the text are joined, names that the kind doesn't list are
        // dropped, and Distinct removes repeats. The creation must have its Id by now, and old
        // facets have to be deleted by the caller.
        db.AddRange(facts.Facets.Concat(kind.FacetsOf(creation.Text)).Where(f => kind.Facets.Contains(f.Name))
            .Distinct().Select(f => new CreationFacet { CreationId = creation.Id, Name = f.Name, Word = f.Word }));
    }

    private async Task<Creation> VersionToChange(Player player, CreationKind kind, long id)
    {
        var creation = await Own(player, kind, id);
        // An unpublished creation is edited in place and keeps its state. One that is handed in
        // goes on waiting, but the moderators' marks are gone, so they have to look again.
        if (creation.State != CreationState.Public)
        {
            await CheckReports(creation);
            await ForgetViewsAndReports(creation);
            return creation;
        }

        var next = await NewVersionOf(creation);
        if (next is null)
        {
            // Number 7 gets the changed version -7. The empty name is filled by Copy, as is the
            // empty content below.
            next = new Creation { PlayerId = player.Id, Kind = creation.Kind, Edition = creation.Edition, Number = -creation.Number, Name = "", NameKey = "" };
            All.Add(next);
            // Copy inserts facets by SQL, so the new record needs its row and Id first. The
            // content can wait, since FindAsync also finds tracked objects that aren't saved yet.
            await db.SaveChangesAsync();
            db.Add(new CreationContent { CreationId = next.Id, Picture = "", Data = "" });
            await Copy(creation, next);
        }

        await ForgetViewsAndReports(next);
        // An edit of a public creation needs no call of HandIn. A changed version that was refused
        // goes back to the moderators in the same way.
        next.State = CreationState.HandedIn;
        return next;
    }

    /// <summary>
    /// Locks the maker's account before a moderator reads a creation and decides about it. The maker's changes take the same lock, so the content
    /// can't be replaced meanwhile. Only for moderators: if players could lock other accounts, two of them could wait for each other forever.
    /// </summary>
    private async Task LockMaker(long id) =>
        await db.Lock(await All.Where(c => c.Id == id).Select(static c => c.PlayerId).SingleOrDefaultAsync());

    private IQueryable<CreationMark> Marks(long id, string kind) => db.Set<CreationMark>().Where(m => m.CreationId == id && m.Kind == kind);

    /// <summary>After a change or a refusal, moderators must look at the creation again, and players can report it again.</summary>
    private Task ForgetViewsAndReports(Creation creation) => db.Set<CreationMark>().Where(m => m.CreationId == creation.Id && (m.Kind == CreationMark.Report
        || (m.Kind == CreationMark.Download && db.Players.Any(p => p.Id == m.PlayerId && p.Role != "")))).ExecuteDeleteAsync();

    /// <summary>
    /// The sign has to be checked, since OtherVersion works both ways and would lead from -7 back
    /// to 7.
    /// </summary>
    private async Task<Creation?> NewVersionOf(Creation creation) => creation.Number > 0 ? await OtherVersion(creation) : null;

    private Task<Creation?> OtherVersion(Creation creation) =>
        All.SingleOrDefaultAsync(c => c.PlayerId == creation.PlayerId && c.Kind == creation.Kind && c.Edition == creation.Edition
            && c.Number == -creation.Number);

    /// <summary>
    /// Does nothing if there is no changed version or if the creation is one itself. The version in
    /// use keeps its id, code, likes, rating and downloads, because Copy leaves them out.
    /// </summary>
    private async Task AdoptNewVersion(Creation creation)
    {
        if (await NewVersionOf(creation) is { } next)
        {
            await Copy(next, creation);
            All.Remove(next);
        }
    }

    private async Task Copy(Creation from, Creation to)
    {
        (to.Name, to.NameKey, to.Category, to.Text, to.Traits, to.Weight, to.Saved, to.Version) =
            (from.Name, from.NameKey, from.Category, from.Text, from.Traits, from.Weight, from.Saved, from.Version);
        // The target gets other content, so earlier looks and reports no longer apply to it.
        await ForgetViewsAndReports(to);
        var (old, content) = (await ContentOf(from), await ContentOf(to));
        (content.Data, content.Picture, content.MorePictures) = (old.Data, old.Picture, old.MorePictures);
        // Without this, facets of the old content would stay beside the copied ones.
        await db.Set<CreationFacet>().Where(f => f.CreationId == to.Id).ExecuteDeleteAsync();
        // The database copies the rows itself, so facets that are tracked but not saved aren't
        // included. The ids in braces are sent as parameters, not as part of the SQL text.
        await db.Database.ExecuteSqlAsync($"""
            INSERT INTO "CreationFacets" ("CreationId", "Name", "Word") SELECT {to.Id}, "Name", "Word" FROM "CreationFacets" WHERE "CreationId" = {from.Id}
            """);
    }

    /// <summary>
    /// The object is tracked, so what callers change in it is stored with the next save.
    /// </summary>
    private async Task<CreationContent> ContentOf(Creation creation) =>
        await db.Set<CreationContent>().FindAsync(creation.Id)
            ?? throw new InvalidOperationException($"Creation {creation.Id} has no content");

    /// <summary>
    /// "a" and "b c" give a, b and c, and an empty second text gives just a. The space separates
    /// the pictures, so none may contain one.
    /// </summary>
    private static string[] Split(string picture, string more) => [picture, .. more.Split(' ', StringSplitOptions.RemoveEmptyEntries)];

    /// <summary>
    /// The new picture comes first and those at the end drop out. With at most 3, adding d to a, b
    /// and c leaves d, a and b.
    /// </summary>
    private static void AddPicture(CreationContent content, CreationKind kind, string picture) =>
        StorePictures(content, [picture, .. Split(content.Picture, content.MorePictures).Take(kind.MostPictures - 1)]);

    /// <summary>
    /// The list needs at least one picture. DeletePicture makes sure that one is left.
    /// </summary>
    private static void StorePictures(CreationContent content, IReadOnlyList<string> pictures) =>
        (content.Picture, content.MorePictures) = (pictures[0], string.Join(' ', pictures.Skip(1)));

    private static void CheckSize(CreationKind kind, string data)
    {
        // Empty data gets the same refusal as data above the limit.
        if (data.Length == 0 || data.Length > kind.MostDataCharacters)
        {
            throw new Refusal("This is too large");
        }
    }

    /// <summary>
    /// CreationLists lowers the search text in the same way before comparing it with NameKey, so
    /// both have to change together.
    /// </summary>
    private static string Key(string name) => name.ToLowerInvariant();

    /// <summary>
    /// Serves both for creations that don't exist and for those the player may not see, so the
    /// answer doesn't tell which it was.
    /// </summary>
    private static Refusal Missing(CreationKind kind) => new(ListedCreation.Missing + kind.Name);
}
