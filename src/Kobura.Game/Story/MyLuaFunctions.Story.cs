/*
 * Gives conversation scripts their functions for costumes, photos, reputation, identity cards and
 * other story events. RegisterStory ties each script name to a method and converts the loose
 * arguments, with numbers arriving as doubles. The costume methods share two texts in the save,
 * one for the costume and one for the player's own clothes, and must keep them in step. Methods
 * that change the clothes save the game and then refresh the avatar.
 */
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Rides;
using Kobura.Game.Start;
using Kobura.Game.Story.Photos;
using Kobura.Game.Story.Riddles;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;

namespace Kobura.Game.Story;

public sealed partial class MyLuaFunctions
{
    private const int LeastDiscoveries = 50;

    private const int LoudspeakerCount = 20;

    /// <summary>
    /// The cast cuts off decimals, and a step without a costume gives false.
    /// </summary>
    public static bool IsPlayerCorrectlyDressedFor(double step) => DressCode.Fits((int)step, SaveGame.Instance.getKoburasEquipment());

    private static JSONMiyaneKoburaCustomization Looks => SaveGame.Instance.newJSON.jsonMiyaneKoburaCustomization;

    public void WearCostume(double step)
    {
        var worn = SaveGame.Instance.getKoburasEquipment();
        // Own clothes are stored only when no costume is worn yet, and before PutOn changes the
        // equipment. Going from costume 1 to costume 2 therefore keeps the real clothes and not
        // costume 1.
        Looks.ownClothes = IsInCostume ? Looks.ownClothes : Records.ToJson(worn);
        DressCode.PutOn((int)step, worn);
        Looks.costume = Records.ToJson(worn);
        SaveGame.Instance.autoSaveReturn();
        MenuAvatar.Show(World);
    }

    public static bool IsInCostume => Looks.IsInCostume();

    public void WearOwnClothes()
    {
        if (IsInCostume)
        {
            // The own clothes must be read back before the next step empties the text.
            SaveGame.Instance.setKoburasEquipment(Records.FromJson<EquippedKobura>(Looks.ownClothes));
            (Looks.costume, Looks.ownClothes) = ("", "");
            SaveGame.Instance.autoSaveReturn();
            MenuAvatar.Show(World);
        }
    }

    /// <summary>
    /// The key must be one that Wearables can find, since the result is used without a null check.
    /// </summary>
    public void Wear(string key)
    {
        SaveGame.Instance.addNewItemToMiyanesPossesion(key);
        var (thing, worn, isInCostume) = (Wearables.Find(key)!, SaveGame.Instance.getKoburasEquipment(), IsInCostume);
        Wearables.PutOn(worn, thing);
        // During a costume the new piece goes on both outfits, so it is still worn after
        // WearOwnClothes.
        if (isInCostume)
        {
            var own = Records.FromJson<EquippedKobura>(Looks.ownClothes);
            Wearables.PutOn(own, thing);
            (Looks.costume, Looks.ownClothes) = (Records.ToJson(worn), Records.ToJson(own));
        }

        SaveGame.Instance.autoSaveReturn();
        MenuAvatar.Show(World);
    }

    /// <summary>
    /// Other slots than these two give false, whatever is worn.
    /// </summary>
    public static bool IsPlayerWearingOutfit(string OUTFIT, string OUTFIT_KEY) =>
        OUTFIT is "UNIFORM" or "HAIR" && SaveGame.Instance.getKoburasEquipment()[OUTFIT] == OUTFIT_KEY;

    public static void AddSomethingToPlayersPossession(double step)
    {
        // Other steps give nothing.
        if ((int)step == 1)
        {
            SaveGame.Instance.addNewItemToMiyanesPossesion("ACCESSORY_5_HAT_70");
        }
    }

    /// <summary>
    /// Goes beyond single photos: "50_ITEMS" counts discoveries, and the basement case wants each
    /// of its spots taken, however many there are. An unknown name gives false.
    /// </summary>
    public static bool HasPlayerTakenPictureOf(string PICTURE_NAME_NEEDED) => PICTURE_NAME_NEEDED switch
    {
        "50_ITEMS" => Discovery.FoundCount >= LeastDiscoveries,
        "50_BASEMENT_PICTURES" => PhotoArea.All.First(static a => a.Key == PhotoArea.Basement).Spots.All(static s => s.IsTaken),
        "ARCHIVE_100_PHOTOS" => PhotoSpot.All.Count(static s => s.IsTaken) >= 100,
        "10_DREAMVILLAGE" => PhotoArea.TakenPhotos(PhotoArea.Village) >= 10,
        "10_TOKAZE_FOREST" => PhotoArea.TakenPhotos(PhotoArea.Forest) >= 10,
        "20_TOKAZE_FOREST" => PhotoArea.TakenPhotos(PhotoArea.Forest) >= 20,
        "MIYANES_DESK_PICTURE" => IsTaken("MiyanesWorkSpace"),
        "YELLOW_BUTTERFLY" => IsTaken("YellowButterfly"),
        _ => false,
    };

    /// <summary>Counts true variables such as "Name1" to "Name7". Returns a text such as "3/7".</summary>
    public static string CountOf(string name, double all) => $"{Count(name, (int)all)}/{all}";

    /// <summary>Counts the player's photos, as "taken/wanted".</summary>
    /// <param name="area">An area or a scene; empty for all places.</param>
    /// <param name="wanted">0 for every photo of the area.</param>
    public static string PhotosOf(string area, double wanted)
    {
        // The text is tried as the key of an area first and then as a scene. If neither matches,
        // the list is empty and the taken count is 0.
        PhotoSpot[] spots = [.. area.Length == 0 ? PhotoSpot.All : PhotoArea.All.FirstOrDefault(a => a.Key == area)?.Spots ?? PhotoSpot.All.Where(s => s.Scene == area)];
        int all = wanted > 0.0 ? (int)wanted : spots.Length;
        // The taken count is capped: 12 photos with 10 wanted give "10/10".
        return $"{Math.Min(all, spots.Count(static s => s.IsTaken))}/{all}";
    }

    /// <summary>Takes "Key†+†5" or "Key†-†5". Each key counts once.</summary>
    public static void AddReputation(string REPUTATION_AMOUNT)
    {
        // Text without exactly three parts, or with an amount that isn't a whole number, is
        // ignored. Only "-" makes the points negative, so "Key†-†5" takes 5 away.
        if (REPUTATION_AMOUNT.Split('†') is [var key, var sign, var amount] && int.TryParse(amount, out int points))
        {
            ReputationBar.Instance.modifyReputation(key, sign == "-" ? -points : points);
        }
    }

    public static void LoadImage(string NOTE) => FoundFiles.Show(GameState.World, NOTE);

    public static void QuestLogic(string questCase)
    {
        if (questCase == "NIGHT_SHIFT_B3_SOUND")
        {
            AudioManagerArchive.Instance.Play("music/COYOTE_SOUND");
        }
    }

    public void TakeThis()
    {
        // Stays set until a script calls RemoveBlur.
        Manager.HasChalkCloud = true;
        AudioManagerArchive.Instance.Play("audioPepperSpray");
        // Only the meshes are switched off; the object itself stays active.
        World.Find("Unknown Girl")?.AllBelow<MeshRenderer>().ToList().ForEach(static r => r.Enabled = false);
    }

    /// <summary>
    /// The card is stored at once but shown only after the conversation has ended. The name is read
    /// beforehand, so the waiting routine doesn't need the character any more.
    /// </summary>
    public void AIisHandingOverIdentityCard(SceneObject npc)
    {
        string name = npc.Name;
        SaveGame.Instance.addIDCard(name);
        StartRoutine(ShowCard());

        IEnumerable<Wait> ShowCard()
        {
            yield return Wait.Until(static () => !Manager.IsConversationActive);
            IdentityCard.Show(name);
        }
    }

    public static void DestroySpeaker(double number)
    {
        // Remembered before counting, so that this speaker can be part of the count. A double 3 is
        // written as "3", which matches the whole numbers that Count asks for.
        QuestManager.Instance.Remember($"Speaker_{number}", true);
        int done = Count("Speaker_", LoudspeakerCount);
        GameState.World.Interface.Notice($"Speaker {number} destroyed ({done}/{LoudspeakerCount})");
        // Destroying the same speaker twice doesn't bring this nearer, because Count looks at each
        // number once.
        if (done == LoudspeakerCount)
        {
            QuestManager.Instance.Remember("MiyaneHas/AllSpeakerDestroyed", true);
            GameState.World.Interface.Notice("All Speakers have been destroyed", Roles.Success);
        }
    }

    /// <summary>
    /// With "Speaker_" and 20 this asks for "Speaker_1" to "Speaker_20". An amount of 0 gives 0,
    /// and a negative one throws.
    /// </summary>
    private static int Count(string name, int all) => Enumerable.Range(1, all).Count(n => Manager.Lua.IsTrue($"{name}{n}"));

    private static bool IsTaken(string key) => PhotoSpot.All.Any(s => s.ObjectName == "InterestingObject_" + key && s.IsTaken);

    private void RegisterStory()
    {
        Register("IsPlayerCorrectlyDressedFor", static a => IsPlayerCorrectlyDressedFor(Number(a)));
        Register("WearCostume", Do(a => WearCostume(Number(a))));
        Register("WearOwnClothes", Do(_ => WearOwnClothes()));
        Register("IsInCostume", static _ => IsInCostume);
        Register("IsPlayerWearingOutfit", static a => IsPlayerWearingOutfit(Text(a), Text(a, 1)));
        Register("AddSomethingToPlayersPossession", Do(static a => AddSomethingToPlayersPossession(Number(a))));
        Register("HasPlayerTakenPictureOf", static a => HasPlayerTakenPictureOf(Text(a)));
        // Without a second argument the amount is 0 and the result "0/0".
        Register("CountOf", static a => CountOf(Text(a), a.ElementAtOrDefault(1) as double? ?? 0.0));
        // Counts arguments that are exactly true, so true, false, true gives "2/3".
        Register("HowMany", static a => $"{a.Count(static v => v is true)}/{a.Length}");
        Register("PhotosOf", static a => PhotosOf(Text(a), a.ElementAtOrDefault(1) as double? ?? 0.0));
        // Shows "0/8" where the world has no mission manager.
        Register("DragonEggsOf", static a => $"{GameState.World.First<MissionManager>()?.Found(Text(a)) ?? 0}/8");
        // True for any name in an edition without dragon eggs, so a condition on it can't hold up
        // the story there.
        Register("HasDragon", static a => !EditionHas.DragonEggs || DragonEggs.Has(Text(a)));
        Register("AddReputation", Do(static a => AddReputation(Text(a))));
        Register("Wear", Do(a => Wear(Text(a))));
        Register("OpenLock", Do(static a => StoryLock.Open(Text(a))));
        Register("DestroySpeaker", Do(static a => DestroySpeaker(Number(a))));
        Register("LoadImage", Do(static a => LoadImage(Text(a))));
        Register("ShowHomework", Do(a => Homeworks.Show(World, Text(a))));
        Register("ShowChessRiddles", Do(_ => World.Interface.Open<QuestChessManager>()));
        Register("QuestLogic", Do(static a => QuestLogic(Text(a))));
        Register("TakeThis", Do(_ => TakeThis()));
        Register("RemoveBlur", Do(static _ => Manager.HasChalkCloud = false));
        Register("AIisHandingOverIdentityCard", OnNpc(AIisHandingOverIdentityCard));
        // Takes no argument: it asks about the character now talking to the player, and is false
        // if there is none.
        Register(
            "IsIDCARDinMyPossession",
            _ => getCurrentNPCTalkingToPlayer() is { } npc && SaveGame.Instance.newJSON.jsonStoryMode.storymodeScannedIdentityCards.Contains(npc.Name));
    }

    /// <summary>
    /// A missing first argument, or one that isn't a double, counts as 0. The text "2" also gives
    /// 0, which is no valid costume step.
    /// </summary>
    private static double Number(object?[] arguments) => arguments.FirstOrDefault() as double? ?? 0.0;
}
