/*
 * Checks that the save game survives restarts, changes of edition, damaged files, a full disk and
 * backups. Many tests change SaveGame.Instance, call Restart and look at the new Instance, which
 * has to load from storage. EditionStart.Choose switches between editions, which keep their
 * progress apart, and AllStaticMemberVariable.GAME holds the current one. Tests that spoil a file
 * write it straight into the storage and restart without saving, so that the state in memory
 * doesn't replace it.
 */
using System.Collections;
using System.Reflection;
using Kobura.Engine;
using Kobura.Game.Start;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Resources.Saves;

public sealed class SaveGameTests : IDisposable
{
    private const string SaveGameFile = "SaveGameQuessaQZ.json";
    private readonly GameFixture _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_look_and_its_owner_are_there_again_after_a_restart()
    {
        var save = SaveGame.Instance;
        Assert.Equal("SAILOR_SUMMER_TIGHTS", save.getOutfitKey());
        save.getKoburasEquipment().SetColor("SCARF", new Color(10, 20, 30));
        save.createToken("Mika", 5, 9);
        save.addNewItemToMiyanesPossesion("HAT_1");
        Restart(save);

        var again = SaveGame.Instance;
        // A different object shows that the values below were loaded and not just left in memory.
        Assert.NotSame(save, again);
        Assert.Equal(new Color(10, 20, 30), again.getKoburasEquipment().GetColor("SCARF"));
        Assert.Equal("Mika", again.newJSON.jsonAccount.getUserName());
        Assert.Equal(9, again.newJSON.jsonAccount.LOYALTY_POINTS_TOTAL_COLLECTED);
        Assert.True(again.isItemInMiyanesPossesion("HAT_1"));
        // The file is encrypted, so the player's name must not be readable in it.
        Assert.DoesNotContain("Mika", _game.Storage.ReadText(SaveGameFile)!);
    }

    [Fact]
    public void The_first_screen_leaves_each_edition_its_own_progress()
    {
        EditionStart.Choose(_game.World, AllStaticMemberVariable.GAME_SET.KX);
        SaveGame.Instance.newJSON.jsonStoryMode.weekday = "TUESDAY";
        Restart(SaveGame.Instance);

        // Restart has removed the loaded save, so setting GAME is enough for the next Instance to
        // be the one of QZ. The Choose that follows has to exchange this loaded save for the one
        // of KX.
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.QZ;
        Assert.NotEqual("TUESDAY", SaveGame.Instance.newJSON.jsonStoryMode.weekday);
        EditionStart.Choose(_game.World, AllStaticMemberVariable.GAME_SET.KX);
        Assert.Equal("TUESDAY", SaveGame.Instance.newJSON.jsonStoryMode.weekday);
    }

    [Fact]
    public void Each_edition_tells_its_own_story_from_the_beginning()
    {
        EditionStart.Choose(_game.World, AllStaticMemberVariable.GAME_SET.QZ);
        int before = QuestManager.Instance.Quests.Count;
        QuestManager.Instance.Remember("HasBeenHere", true);
        EditionStart.Choose(_game.World, AllStaticMemberVariable.GAME_SET.KX);
        // KX has more quests than QZ, so a higher count shows that its own story was loaded.
        Assert.True(QuestManager.Instance.Quests.Count > before);
        // The variable was set through QuestManager and is read through DialogueManager, so both
        // have to let go of the former edition's story.
        Assert.False(DialogueManager.Instance.Lua.IsTrue("HasBeenHere"));
    }

    [Fact]
    public void Unsaved_progress_survives_a_look_at_the_other_editions()
    {
        var game = AllStaticMemberVariable.GAME;
        SaveGame.Instance.newJSON.jsonStoryMode.weekday = "TUESDAY";
        // Nothing has saved the weekday yet, so leaving the edition has to do it.
        OtherGames.Choose(_game.World);
        EditionStart.Choose(_game.World, game);
        Assert.Equal("TUESDAY", SaveGame.Instance.newJSON.jsonStoryMode.weekday);

        // The edition is read again before the change is on the disk.
        SaveGame.Instance.newJSON.jsonStoryMode.weekday = "FRIDAY";
        SaveGame.Instance.autoSaveReturn();
        EditionStart.Choose(_game.World, game);
        // A reload that took the older state from the disk would bring back TUESDAY.
        Assert.Equal("FRIDAY", SaveGame.Instance.newJSON.jsonStoryMode.weekday);
    }

    [Fact]
    public void The_look_comes_along_to_another_edition_until_the_player_dresses_there()
    {
        void Dress(string hat)
        {
            SaveGame.Instance.getKoburasEquipment()["HAT"] = hat;
            SaveGame.Instance.autoSaveReturn();
        }

        // Instance is asked for on each call because Choose may have put another save in its
        // place.
        string Hat() => SaveGame.Instance.getKoburasEquipment()["HAT"];

        // KX has no look of its own yet, so it takes over HAT_17. Once HAT_1 has been put on and
        // saved there, the two part: QZ doesn't get HAT_1, and KX keeps it.
        Dress("HAT_17");
        EditionStart.Choose(_game.World, AllStaticMemberVariable.GAME_SET.KX);
        Assert.Equal("HAT_17", Hat());
        Dress("HAT_1");
        EditionStart.Choose(_game.World, AllStaticMemberVariable.GAME_SET.QZ);
        Assert.NotEqual("HAT_1", Hat());
        EditionStart.Choose(_game.World, AllStaticMemberVariable.GAME_SET.KX);
        Assert.Equal("HAT_1", Hat());
    }

    [Fact]
    public void After_a_restart_the_look_comes_from_the_edition_played_last_and_heroes_keep_their_suit()
    {
        EditionStart.Choose(_game.World, AllStaticMemberVariable.GAME_SET.QZ);
        // This record decides which edition lends its look after a restart, when no earlier save
        // is in memory.
        ForAllEditions.SetLastPlayed(AllStaticMemberVariable.GAME_SET.QZ);
        SaveGame.Instance.getKoburasEquipment()["HAT"] = "HAT_17";
        SaveGame.Instance.getKoburasEquipment().lense_KEY = "LENSE_GREY";
        SaveGame.Instance.autoSaveReturn();
        Restart(SaveGame.Instance);

        // Another edition's save game is loaded before the player chooses.
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.KX;
        // KX is now the save in memory and has no grey lenses. Taking the look from it, and not
        // from the edition played last, would fail below.
        SaveGame.Instance.Load();
        EditionStart.Choose(_game.World, AllStaticMemberVariable.GAME_SET.QEV);
        // QEV takes over the lenses but not the uniform, which stays the first hero's outfit.
        Assert.Equal(("LENSE_GREY", SaveGame.FirstHeroOutfit), (SaveGame.Instance.getKoburasEquipment().lense_KEY, SaveGame.Instance.getKoburasEquipment().uniform_KEY));

        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.KX;
        EditionStart.Choose(_game.World, AllStaticMemberVariable.GAME_SET.YH);
        Assert.Equal("HAT_17", SaveGame.Instance.getKoburasEquipment()["HAT"]);
    }

    [Fact]
    public void Every_field_of_every_section_is_there_again_after_a_restart()
    {
        var save = SaveGame.Instance;
        int number = 100;
        // Changed values in all fields make one that isn't written or read back show up when the
        // two JSON texts are compared.
        Fill(save.newJSON, ref number);
        string before = Records.ToJson(save.newJSON);
        // If Fill had changed nothing, the comparison after the restart would pass with defaults
        // alone.
        Assert.NotEqual(Records.ToJson(new JSON()).Length, before.Length);
        Restart(save);
        Assert.Equal(before, Records.ToJson(SaveGame.Instance.newJSON));
    }

    [Fact]
    public void Each_slot_keeps_its_own_key_and_colour_and_a_girl_can_wear_the_same()
    {
        var worn = new EquippedKobura();
        // The key holds the slot's name and the red part of the colour its index, so two slots
        // that shared a field would overwrite each other and be noticed.
        foreach (var (i, slot) in OutfitSlot.All.Index())
        {
            worn[slot.Name] = "KEY_" + slot.Name;
            worn.SetColor(slot.Name, new Color((byte)i, 7, 9));
        }

        var girl = new JSONQuessa.Outfit();
        girl.WearLike(worn);
        Assert.All(OutfitSlot.All, s => Assert.Equal("KEY_" + s.Name, worn[s.Name]));
        // Slots without a colour are left out. The others must give as many different colours as
        // there are such slots.
        Assert.Equal(OutfitSlot.All.Count(static s => s.HasColor), OutfitSlot.All.Where(static s => s.HasColor).Select(s => worn.GetColor(s.Name)).Distinct().Count());
        // The girl's outfit has field names of its own: the colour of GLASSES arrives in
        // colorScouter.
        Assert.Equal(("KEY_BAG_BACK", worn.GetColor("GLASSES")), (girl.keyBagBack, girl.colorScouter.ToColor()));
        worn["HAT"] = EquippedKobura.Nothing;
        girl.WearLike(worn);
        // Nothing is a key of its own in the player's equipment, but becomes an empty key in a
        // girl's outfit.
        Assert.Equal("", girl.keyHat);

        worn.ResetColor("WING");
        Assert.Equal(Color.White, worn.GetColor("WING"));
        // Put finds the fields by the name of the place: 3 and 8 for L_THIGH end up in l_thives
        // and l_thivesC. A name that is no place gives false.
        Assert.True(worn.SPIKES.Put("L_THIGH", 3, 8));
        Assert.False(worn.SPIKES.Put("DESTROY", 3));
        Assert.Equal((3, 8), (worn.SPIKES.l_thives, worn.SPIKES.l_thivesC));
    }

    [Fact]
    public void Quests_and_photos_are_rewarded_once_even_if_the_story_begins_anew()
    {
        var save = SaveGame.Instance;
        save.getExperienc("Find the cat");
        save.savenNewArchivePhoto("fountain", "Fountain");
        save.savenNewArchivePhoto("fountain", "Fountain");
        save.savenNewArchivePhoto("0", "Nothing");
        save.newJSON.jsonStoryMode.reputation = 3;
        // This puts the weekday and the reputation back to MONDAY and 20, but must not forget
        // which quests were rewarded. Otherwise the same quest would pay again on the next call.
        save.deleteStoryModeProgress();
        save.getExperienc("Find the cat");
        // Without the explicit save, the methods called above have to see to the saving
        // themselves.
        Restart(save, write: false);
        // A second reward for the quest or for the fountain would raise the total above 2750.
        Assert.Equal(2750, SaveGame.Instance.newJSON.jsonMiyaneKoburaStats.miyanesExp);
        Assert.Equal(("MONDAY", 20), (SaveGame.Instance.newJSON.jsonStoryMode.weekday, SaveGame.Instance.newJSON.jsonStoryMode.reputation));
    }

    /// <summary>
    /// The three cases are text that is no JSON, JSON that breaks off in the middle, and an empty
    /// file.
    /// </summary>
    [Theory]
    [InlineData("not a save game at all")]
    [InlineData("{\"jsonConfig\": {\"QUALITY_LEVEL\": ")]
    [InlineData("")]
    public void A_damaged_file_is_put_aside_and_the_last_good_one_taken(string damage)
    {
        var save = SaveGame.Instance;
        save.addNewItemToMiyanesPossesion("HAT_1");
        Restart(save);
        save = SaveGame.Instance;
        // The good copy appears only while the world runs. Damaging the file earlier would leave
        // nothing to fall back on.
        Assert.True(_game.World.RunUntil(() => _game.Storage.Exists(SaveGameFile + ".last-good")));
        _game.Storage.WriteText(SaveGameFile, damage);
        // Saving here would replace the damaged text with the good state from memory, and nothing
        // would be tested.
        Restart(save, write: false);

        Assert.True(SaveGame.Instance.isItemInMiyanesPossesion("HAT_1"));
        // The damaged file is kept under a numbered name, so its content isn't lost when the good
        // copy takes its place.
        Assert.Contains(SaveGameFile + ".damaged-1", _game.Storage.Files(""));
        // The notice needs a step of the world before it can be found on the screen.
        _game.World.Step(0.02f);
        Assert.NotNull(_game.World.Interface.Find("notice"));
    }

    [Fact]
    public void Photos_of_a_damaged_save_return_to_the_album_except_those_of_other_editions()
    {
        EditionStart.Choose(_game.World, AllStaticMemberVariable.GAME_SET.KX);
        Take("1.png");
        Restart(SaveGame.Instance);
        EditionStart.Choose(_game.World, AllStaticMemberVariable.GAME_SET.QZ);
        Take("2.png");
        Take("3.png");
        // Writes that are still waiting must be done first, or they could replace the damaged text
        // afterwards.
        SaveGame.Instance.Flush();
        _game.Storage.WriteText(SaveGameFile, "damaged");
        // Without the good copy the new save starts empty and has to gather its photos from the
        // pictures folder. The editions share this folder, so 1.png has to be left out because the
        // save of KX names it.
        _game.Storage.Delete(SaveGameFile + ".last-good");
        Restart(SaveGame.Instance, write: false);
        Assert.Equal(["2.png", "3.png"], SaveGame.Instance.newJSON.jsonPossession.miyanesTakenPictures);

        void Take(string photo)
        {
            // The recovery depends on the picture file itself, so the name in the save isn't
            // enough here.
            _game.Storage.WriteText("pictures/" + photo, "picture");
            SaveGame.Instance.addTakenPictures(photo);
        }
    }

    [Fact]
    public void A_full_disk_is_reported_and_keeps_the_old_state_until_there_is_room_again()
    {
        // Linux offers /dev/full, where each write fails for lack of space. Elsewhere the test is
        // skipped.
        Assert.SkipUnless(System.IO.File.Exists("/dev/full"), "There is no disk that is always full");
        var save = SaveGame.Instance;
        save.addNewItemToMiyanesPossesion("HAT_1");
        save.Flush();
        string before = _game.Storage.ReadText(SaveGameFile)!;
        string aside = _game.Storage.FullPath(SaveGameFile + ".new");
        // A save is first written to the ".new" file and only then takes the place of the old one.
        // The link sends this first step to the full device, so the old file has to stay as it
        // was.
        System.IO.File.CreateSymbolicLink(aside, "/dev/full");
        save.addNewItemToMiyanesPossesion("HAT_2");
        save.Flush();
        save.addNewItemToMiyanesPossesion("HAT_3");
        // A second failure in a row must also leave the old file alone and the error set.
        save.Flush();
        _game.World.Step(0.02f);
        Assert.NotNull(save.WriteError);
        Assert.Equal(before, _game.Storage.ReadText(SaveGameFile));
        Assert.Equal(Roles.Failure, _game.World.Interface.Find("notice")!.Role);

        System.IO.File.Delete(aside);
        // No further save is asked for, so the game has to try again by itself once the link is
        // gone.
        Assert.True(_game.World.RunUntil(() => save.WriteError is null, 60f));
        // Nothing is saved here, so HAT_2 can only come from that repeated attempt.
        Restart(save, write: false);
        Assert.True(SaveGame.Instance.isItemInMiyanesPossesion("HAT_2"));
    }

    [Fact]
    public void Fields_of_a_later_version_and_plain_files_survive()
    {
        // The file is plain JSON without encryption and must still load. It has an unknown field
        // within a section and another at the top, as both levels have to keep what they don't
        // know.
        _game.Storage.WriteText(SaveGameFile, """{"jsonAI":{"rawTotal":7,"later":true},"fromLater":"x"}""");
        var save = SaveGame.Instance;
        Assert.Equal(7, save.newJSON.jsonAI.rawTotal);
        save.autoSaveReturn();
        save.Flush();
        // Saving has turned the plain file into an encrypted one, so it is decrypted before the
        // search.
        string text = Ciphers.DecryptText(_game.Storage.ReadText(SaveGameFile)!, SaveGame.FileKey);
        Assert.Contains("\"later\":true", text);
        Assert.Contains("\"fromLater\":\"x\"", text);
    }

    [Fact]
    public void Settings_of_older_files_are_found_in_their_sections()
    {
        // KEYS, triedKeys, showsStickers and greenSky stand directly in jsonConfig here, but are
        // read from controls, learned, chat and building. A null, as for greenSky, has to become
        // an empty text.
        _game.Storage.WriteText(
            SaveGameFile,
            """{"jsonConfig":{"KEYS":{"Jump":"Z"},"triedKeys":[1,2],"showsStickers":false,"greenSky":null,"later":1,"smallAvatars":{"avatarFinish":2}}}""");
        var save = SaveGame.Instance;
        var config = save.newJSON.jsonConfig;
        Assert.Equal(("Z", 2, false, ""), (config.controls.KEYS["Jump"], config.learned.triedKeys.Count, config.chat.showsStickers, config.building.greenSky));

        Assert.Equal(1, config.SHADER);

        (config.chat.showsStickers, config.SHADER) = (true, 7);
        // After this save, the old showsStickers of false must not come back and override the new
        // true.
        Restart(save);
        config = SaveGame.Instance.newJSON.jsonConfig;
        Assert.Equal((true, 7), (config.chat.showsStickers, config.SHADER));
    }

    [Fact]
    public void A_bad_backup_changes_nothing_and_a_good_one_all_but_the_photos()
    {
        var save = SaveGame.Instance;
        // The backup is taken before the hat and the photo are added, so a successful restore has
        // to remove the hat.
        string backup = save.giveMeJSONasStringEncrypted();
        save.addNewItemToMiyanesPossesion("HAT_1");
        save.addTakenPictures("1.png");
        save.addTakenPicturesHash("1.png", "sum");
        // The first 40 characters are no complete backup. The refusal has to come before anything
        // is changed, so the hat is still there.
        Assert.False(save.replaceJSON(backup[..40]));
        Assert.True(save.isItemInMiyanesPossesion("HAT_1"));
        Assert.True(save.replaceJSON(backup));
        Assert.False(save.isItemInMiyanesPossesion("HAT_1"));
        // The backup knows no photos, so the one found here and its hash were carried over from
        // the game that was replaced.
        Assert.Equal("sum", save.getHashFromImage(Assert.Single(save.newJSON.jsonPossession.miyanesTakenPictures)));
    }

    /// <summary>
    /// Changes each public field of a record and of the records within it. The number grows with
    /// each field and is passed by reference, so nested records go on counting. If it stands at
    /// 101, an int becomes 101, a float 101.25 and a string "ä101", which also tests a letter
    /// outside ASCII; a bool is turned round.
    /// </summary>
    private static void Fill(object record, ref int number)
    {
        foreach (var field in record.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
        {
            object? value = field.GetValue(record);
            number++;
            if (value is int or float or string or bool)
            {
                field.SetValue(record, value switch { int => number, float => number + 0.25f, bool on => !on, _ => "ä" + number });
            }
            else if (value is IList list)
            {
                // A list gets one more item of its element type, and a record is filled before it
                // is added, so the fields of list items are tested too.
                var kind = field.FieldType.GenericTypeArguments[0];
                object item = kind == typeof(string) ? "item " + number : Activator.CreateInstance(kind)!;
                if (kind != typeof(string))
                {
                    Fill(item, ref number);
                }

                list.Add(item);
            }
            else
            {
                // Anything else is taken for a nested record. It must not be null, as Fill asks it
                // for its type, so a new section needs a value from the start.
                Fill(value!, ref number);
            }
        }
    }

    /// <summary>
    /// Ends the given save and leaves it to the next use of SaveGame.Instance to load again. Pass
    /// write: false to keep what a test has put on the disk, or to check that the game saved
    /// without being asked.
    /// </summary>
    private void Restart(SaveGame save, bool write = true)
    {
        if (write)
        {
            save.autoSaveReturn();
        }

        save.Object.Destroy();
        // The step lets the world carry out the removal, so that Instance doesn't hand out the old
        // object.
        _game.World.Step(0.02f);
    }
}
