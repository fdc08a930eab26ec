using System.Text.Json;
using System.Text.Json.Serialization;
using Kobura.Engine;

namespace Kobura.Stage.Saves;

/// <summary>The player's settings. Settings of one subsystem form a section, declared in a source file of its own.</summary>
public sealed partial class JSONConfig : LastingRecord, IJsonOnDeserialized
{
    /// <summary>Whether swung ribbons leave a trail of sparks.</summary>
    public bool SMOKE_TRAILS_ENABLED = true;

    /// <summary>Whether these trails stay for minutes.</summary>
    public bool SMOKE_TRAILS_XXL;

    /// <summary>Whether the colour filter "Strong" is used, whatever COLOR_FILTER says.</summary>
    public bool SATURATION_ACIVATED;

    /// <summary>Colour filter of the whole picture: an index of Interface.GameSettings.Filters.</summary>
    public int COLOR_FILTER;

    /// <summary>Square of the distance in metres up to which the buildings around the school yard are drawn in full.</summary>
    public int INSTENTIATION_RANGE = 7500;

    public int MAX_SPLATTER_AMMOUNT = 2000;

    public string LOCALIZATION = "localization_en";

    public bool isBackgroundMusicOnStartScene = true;

    /// <summary>Song of the start menu: a name of AudioManagerArchive.AudioClipSong.</summary>
    public string bmSong = "QZ";

    /// <summary>Tags before the player's messages in the global chat, such as for bold or pink letters, in Base64.</summary>
    public string prefixGLobalbase64 = "";

    /// <summary>Whether people's voices are heard.</summary>
    public bool audioDub = true;

    public bool UNLOCKED_CAP;

    public bool autoLoadLastPos;

    public bool playBackgroundMusic = true;

    /// <summary>Whether people close up are drawn in full detail.</summary>
    public bool doHighPolyModels = true;

    public bool hasFinePhysics;

    /// <summary>Whether practice dummies freeze after some seconds of rest.</summary>
    public bool freezesDummies;

    public bool hasRoundSplashes;

    /// <summary>Drawing style of the player's own avatar: a number of Player.DrawingStyle.</summary>
    public int SHADER = AllStaticMemberVariable.BUILD_QEV ? 5 : ToonWithOutline;

    internal const int ToonWithOutline = 0;

    /// <summary>Width of the outline of the player's own avatar, in tenths of the usual width.</summary>
    public int OUTLINE_VALUE = UsualOutline;

    internal const int UsualOutline = 10;

    /// <summary>Number of the sky over the start menu.</summary>
    public int SKYBOX_VALUE = 2;

    /// <summary>Background of the player's messages in the global chat: 0 for none, 1 for the first of ChatStyles.Backgrounds.</summary>
    public int bgHighlighGlobalChat;

    /// <summary>Scene of the map that the player was in last.</summary>
    public string SCENE_NAME = "SceneFinalOutput";

    /// <summary>Last position of the player's avatar in that map.</summary>
    public float pos_x = 153.2283f;
    public float pos_y = -1.40403f;
    public float pos_z = 97.44133f;

    /// <summary>Last rotation of the player's avatar in degrees.</summary>
    public float rot_x;
    public float rot_y;
    public float rot_z;

    public string RUNE_COLOR_HEX = "#1EFF00";

    public string CLAN_COLOR_HEX = "#1EFF00";

    public string USER_COLOR_HEX = "#FFFFFF";

    public float cameraRotationSpeed = 24f;

    /// <summary>Camera range, -4 (farthest) to 2 (closest).</summary>
    public int cameraCloseUp = AllStaticMemberVariable.BUILD_VW_or_YH_or_QVR_or_QEV ? -3 : -1;

    public bool reverseCameraMovement;

    public bool userAgreedToTermsAndPrivacy;

    /// <summary>The size that the player last chose for a new room: "Default", "Plus" or "Plus Plus".</summary>
    public string roomLimit = "Plus Plus";

    /// <summary>Numbers of the avatar's styles for standing, walking and running.</summary>
    public int myIdle = AllStaticMemberVariable.BUILD_VW_or_YH_or_QVR_or_QEV ? 11 : 0;

    public int myWalking;

    public int myRunning = AllStaticMemberVariable.BUILD_VW_or_YH_or_QVR_or_QEV ? 8 : 0;

    /// <summary>Whether the game draws up to 60 frames a second instead of 40.</summary>
    public bool TARGET_60_FPS = true;

    public bool SHOW_FPS;

    public string COLOR_FOR_CHAT = "Blue";

    public int NPC_TO_INSTENTIATE = 30;

    /// <summary>Pieces of litter at school.</summary>
    public int AI_TRASH = 12;

    /// <summary>Mangas that lie about at school.</summary>
    public int AI_MANGA = 8;

    /// <summary>Spilled milk shakes at school.</summary>
    public int AI_DIRT = 4;

    /// <summary>The school's day: each period is the name of a Npc.DayPhase.</summary>
    public List<string> SCHEDULE_2 = ["OFF", "SCHOOL_STARTS", "CLASS_REGULAR", "OFF", "CLASS_GYM", "OFF", "AFTER_SCHOOL", "BED_TIME"];

    public HairStyles hairStyles = new();

    /// <summary>Position that the developers' tools have stored.</summary>
    public float players_pos_x;
    public float players_pos_y;
    public float players_pos_z;

    /// <summary>Sideways offset of the camera: 0 for a view over the head, positive for the right shoulder, negative for the left one.</summary>
    public int CAM_OFFCENTER_N = AllStaticMemberVariable.CAM_LEFT_POS();

    /// <summary>Degrees that the camera sees from top to bottom.</summary>
    public float VW_CAMERA_FIELD_OF_VIEW = 55f;

    /// <summary>Hundredths of a metre by which the camera is raised.</summary>
    public float VW_CAMERA_HEIGHT;

    /// <summary>Whether the camera swings round behind a walking avatar.</summary>
    public bool VW_CAMERA_FOLLOW = true;

    /// <summary>How fast the camera swings round, and how many seconds later than usual it begins.</summary>
    public float VW_CAMERA_MOVE_SPEED = 9f, VW_CAMERA_TURN_SPEED;

    /// <summary>Whether maps with two musical themes play the first one.</summary>
    public bool defaultMusic = true;

    /// <summary>Which of four tips the player has read. All four together open the page with nails, spikes and armour.</summary>
    public bool AD_WATCHED1;
    public bool AD_WATCHED2;
    public bool AD_WATCHED3;
    public bool AD_WATCHED4;

    public bool SCEPTER_13;
    public bool SCEPTER_14;

    /// <summary>Whether some places of a map have music of their own.</summary>
    public bool MUSIC_CHANGE = true;

    public bool playwithouthorse;

    /// <summary>Whether all hatched pets follow a player who plays alone.</summary>
    public bool spawnAllPets = true;

    public List<Pet> pets = [];

    /// <summary>Song of the start menu in the QEV edition; 0 is none.</summary>
    public int QEV_BG_MUSIC = 1;

    /// <summary>Volume of music and menus, from 0 to 1.</summary>
    public float BG_VOLUME = 1f;

    /// <summary>Volume of the world's sounds and voices, from 0 to 1.</summary>
    public float EFFECTS_VOLUME = 1f;

    public bool FULL_SCREEN;

    /// <summary>Whether the global chat shows photos, and not only buttons that open them.</summary>
    public bool IMG_PREVIEW = true;

    /// <summary>Whether animated pictures of players move.</summary>
    public bool avatarAnimation = true;

    public void updateSavePet(Pet pet)
    {
        int place = pets.FindIndex(p => p.slot == pet.slot);
        if (place >= 0)
        {
            pets[place] = pet;
        }
        else
        {
            pets.Add(pet);
        }
    }

    public void removePet(int slot)
    {
        int place = pets.FindIndex(p => p.slot == slot);
        if (place >= 0)
        {
            pets.RemoveAt(place);
        }
    }

    /// <summary>Moves settings of older files into their sections.</summary>
    void IJsonOnDeserialized.OnDeserialized()
    {
        foreach (var section in GetType().GetFields().Select(f => f.GetValue(this)).OfType<LastingRecord>())
        {
            foreach (var field in section.GetType().GetFields())
            {
                if (UnknownFields?.Remove(field.Name, out var old) == true && old.ValueKind != JsonValueKind.Null)
                {
                    field.SetValue(section, old.Deserialize(field.FieldType));
                }
            }
        }

        if (smallAvatars.avatarFinish is 1 or 2)
        {
            (SHADER, smallAvatars.avatarFinish) = (smallAvatars.avatarFinish == 1 ? 5 : 1, 0);
        }
    }

    /// <summary>How hair swings; updateRate is in steps a second.</summary>
    public sealed class HairStyles
    {
        public int damping = 10, elasticiy = 10, stiffness = 10, updateRate = 30;
        public bool appliedOtherPlayers = true, appliedAllNPCs = true, appliedDisabled;
    }

    public sealed class Pet
    {
        public string pet = "", petName = "";
        public int petSize, slot;
        public string assetID = "";
    }
}
