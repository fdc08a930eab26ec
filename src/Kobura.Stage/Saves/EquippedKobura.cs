using System.Text.Json.Serialization;
using Kobura.Engine;
using Kobura.Protocol.Looks;
using Kobura.Stage.People;

namespace Kobura.Stage.Saves;

/// <summary>
/// What a character wears: a catalogue key for each slot ("[...]" for an empty one) and a colour for each that has one.
/// </summary>
public sealed partial class EquippedKobura : LastingRecord, IJsonOnDeserializing, IJsonOnDeserialized
{
    public const string Nothing = LookRecord.Nothing;

    public const string InvisibleWings = "ANGEL_WING_INVISIBLE";

    public string hat_KEY = Nothing;
    public string scarf_KEY = Nothing;
    public string glasses_KEY = Nothing;
    public string neck_KEY = Nothing;
    public string flag_KEY = Nothing;
    public string wing_KEY = InvisibleWings;
    public string halo_KEY = Nothing;
    public string armscarfleft_KEY = Nothing;
    public string armscarfright_KEY = Nothing;
    public string bangleleft_KEY = Nothing;
    public string bangleright_KEY = Nothing;
    public string tiefront_KEY = Nothing;
    public string tiehair_KEY = Nothing;
    public string mermaid_KEY = Nothing;
    public string tailSpecial_KEY = Nothing;
    public string crown_KEY = Nothing;
    public string cape_KEY = Nothing;
    public string ear_KEY = Nothing;
    public string tail_KEY = Nothing;
    public string horn_KEY = Nothing;
    public string whiskers_KEY = Nothing;
    public string looseSocksRight_KEY = Nothing;
    public string looseSocksLeft_KEY = Nothing;
    public string shoulderRight_KEY = Nothing;
    public string shoulderLeft_KEY = Nothing;
    public string belt_KEY = Nothing;
    public string mask_KEY = Nothing;
    public string eyePatch_KEY = Nothing;
    public string eyePatchLeft_KEY = Nothing;
    public string armletRight_KEY = Nothing;
    public string armletLeft_KEY = Nothing;
    public string lollipop_KEY = Nothing;
    public string bootsLeft_KEY = Nothing;
    public string bootsRight_KEY = Nothing;

    /// <summary>The picture on the flag of a player without a clan.</summary>
    public string flag_directoryKEY = Nothing;

    public string schoolbag_KEY = Nothing;
    public string schoolbagLeft_KEY = Nothing;
    public string schoolbagBack_KEY = Nothing;
    public string uniform_KEY = "SAILOR_SUMMER_LONG_SOCKS_DEFAULT";
    public string lense_KEY = "LENSE_GREEN";
    public string hair_KEY = "HAIR_UNIVERSAL";
    public string uniformPlusPlus_KEY = Nothing;
    public string lensePlusPlus_KEY = Nothing;
    public string hairPlusPlus_KEY = Nothing;

    /// <summary>An index of <see cref="Skins.All"/>.</summary>
    public int skin = Skins.Usual;

    /// <summary>Traits of face and body; empty for the usual ones.</summary>
    public string traits = "";

    public float hair_R = 138 / 255f, hair_G = 85 / 255f, hair_B = 64 / 255f;
    public float shadowUniform_R, shadowUniform_G = 178 / 255f, shadowUniform_B = 68 / 255f, shadowUniform_A = 68 / 255f;
    public float shadowFace_R, shadowFace_G = 178 / 255f, shadowFace_B = 68 / 255f, shadowFace_A = 68 / 255f;
    public float shadowHair_R, shadowHair_G = 178 / 255f, shadowHair_B = 68 / 255f, shadowHair_A = 68 / 255f;
    public float scouter_R = 237 / 255f, scouter_G = 22 / 255f, scouter_B = 253 / 255f;
    public float wing_R, wing_G = 178 / 255f, wing_B = 68 / 255f;
    public float tail_R, tail_G = 178 / 255f, tail_B = 68 / 255f;
    public float ear_R = 167 / 255f, ear_G = 141 / 255f, ear_B = 141 / 255f;
    public float belt_R = 1f, belt_G = 224 / 255f, belt_B;
    public float lsl_R = 1f, lsl_G = 1f, lsl_B = 1f;
    public float mask_R, mask_G = 117 / 255f, mask_B = 182 / 255f;
    public float eyePatch_R = 1f, eyePatch_G = 1f, eyePatch_B = 1f;
    public float eyePatchLeft_R = 1f, eyePatchLeft_G = 1f, eyePatchLeft_B = 1f;
    public float whiskers_R, whiskers_G, whiskers_B;
    public float scarf_R = 1f, scarf_G = 1f, scarf_B = 1f;
    public float horn_R = 1f, horn_G = 1f, horn_B = 1f;
    public float halo_R = 1f, halo_G = 1f, halo_B = 1f;
    public float tailSpecial_R = 1f, tailSpecial_G = 1f, tailSpecial_B = 1f;
    public float crown_R = 1f, crown_G = 1f, crown_B = 1f;
    public float lsr_R = 1f, lsr_G = 1f, lsr_B = 1f;
    public float cape_R = 1f, cape_G = 1f, cape_B = 1f;

    /// <summary>Number of the hair's sheen, see <see cref="Sheens"/>; 0 for none.</summary>
    public int cubeMap;

    public float armscarfleft_R = 1f, armscarfleft_G = 1f, armscarfleft_B = 1f;
    public float armscarfright_R = 1f, armscarfright_G = 1f, armscarfright_B = 1f;
    public float bangleleft_R = 1f, bangleleft_G = 1f, bangleleft_B = 1f;
    public float bangleright_R = 1f, bangleright_G = 1f, bangleright_B = 1f;
    public float tiefront_R = 1f, tiefront_G = 1f, tiefront_B = 1f;
    public float mermaid_R = 1f, mermaid_G = 1f, mermaid_B = 1f;
    public float tiehair_R = 1f, tiehair_G = 1f, tiehair_B = 1f;

    /// <summary>Numbers of the ribbons and scepters in both hands. With these values the hands are empty.</summary>
    public int STROKE_L = 10, STROKE_R = 11, SCEPTER_L = 48, SCEPTER_R = 49;

    public LimbItems ARMORS = new(), SPIKES = new();
    public Rings RINGS = new();
    public Nails NAILS = new();
    public List<Asset20> ASSET_EQUIPS_2_0 = [];
    public StreamingTextureAsset STREAMING_TEXTURE_ASSET = new();

    /// <summary>Colours that the player gave to parts of the outfit, as Customization.Dyeing.ClothDyes writes them.</summary>
    public string dyes = "";

    /// <summary>Height of the capsule around the avatar, in metres.</summary>
    public float colliderHeight = 1.6f;

    /// <summary>Version of the rules for looks that the record follows; see <see cref="OldLooks"/>.</summary>
    public int lookVersion = OldLooks.NewestVersion;

    public void TakeHead(EquippedKobura other)
    {
        (hair_KEY, hairPlusPlus_KEY, lense_KEY, lensePlusPlus_KEY) = (other.hair_KEY, other.hairPlusPlus_KEY, other.lense_KEY, other.lensePlusPlus_KEY);
        (hair_R, hair_G, hair_B) = (other.hair_R, other.hair_G, other.hair_B);
        (skin, traits) = (other.skin, other.traits);
    }

    /// <summary>A record without a version has version 0.</summary>
    void IJsonOnDeserializing.OnDeserializing() => lookVersion = 0;

    void IJsonOnDeserialized.OnDeserialized() => OldLooks.Renew(this);
}
