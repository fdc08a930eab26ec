/*
 * Stores what a girl wears in her own flat format and converts it to and from EquippedKobura, the
 * form that the player's look has. ToWorn builds a fresh EquippedKobura, DressPlayer puts that
 * look on the player, and WearLike takes a look over into the girl's record. Keys and colours go
 * slot by slot through OutfitSlot, while rings, nails and the other sets are handed over as whole
 * objects. DressPlayer and WearLike pass those sets through JSON first, so that the two owners
 * don't end up changing each other's objects.
 */
using System.Text.Json.Serialization;
using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed partial class JSONQuessa
{
    /// <summary>A girl's clothes: a catalogue key for each slot (empty for nothing) and a colour for each slot that has one.</summary>
    public sealed class Outfit : LastingRecord, IJsonOnDeserializing
    {
        /// <summary>
        /// OutfitSlot finds these fields by name through reflection. A renamed field still
        /// compiles, but the copies silently leave it out until its row in the slot table is
        /// changed too.
        /// </summary>
        public string
            keyUniformPlusPlus = "", keyLensePlusPlus = "", keyHairPlusPlus = "", keyHat = "", keyGlasses = "", keyNeck = "", keyUniform = "",
            looseSocksRight_KEY = "", looseSocksLeft_KEY = "", belt_KEY = "", keyMask = "", keyEyePatch = "", keyEyePatchLeft = "", keyCape = "",
            keyHalo = "", keyTailSpecial = "", keyCrown = "", keyHorn = "", keyScarf = "", keyWhiskers = "", shoulderRight_KEY = "",
            shoulderLeft_KEY = "", keyEar = "", keyBag = "", keyBagLeft = "", keyBagBack = "", keyTail = "", keyWing = "", keyBootsLeft = "",
            keyBootsRight = "", keyArmletLeft = "", keyArmletRight = "", keyBangleLeft = "", keyBangleRight = "", keyTieHair = "",
            keyTieFront = "", keyArmscarfLeft = "", keyArmscarfRight = "", keyFlag = "", keyLollipop = "", keyLense = "", keyHair = "";

        /// <summary>
        /// Found by name like the keys. colorMermaid has no key beside it, so a girl's record keeps
        /// only the colour of that slot.
        /// </summary>
        public RGBColor
            colorEar = new(), colorHair = new(), colorScouter = new(), colorMask = new(), colorBelt = new(), colorWing = new(),
            colorLooseSocksL = new(), colorLooseSocksR = new(), colorEyePatchL = new(), colorEyePatchR = new(), colorWhiskers = new(),
            colorScarf = new(), colorHorn = new(), colorCrown = new(), colorTail = new(), colorTailSpecial = new(), colorHalo = new(),
            colorCape = new(), colorBangleRight = new(), colorBangleLeft = new(), colorArmScarfLeft = new(), colorArmScarfRight = new(),
            colorTieFront = new(), colorTieHair = new(), colorMermaid = new();

        public Rings RINGS = new();
        public Nails NAILS = new();
        public LimbItems SPIKES = new(), ARMORS = new();
        public List<Asset20> ASSET_EQUIPS_2_0 = [];
        public StreamingTextureAsset STREAMING_TEXTURE_ASSET = new();

        public int lookVersion = OldLooks.NewestVersion;

        /// <summary>Rings and other sets are shared with the result, not copied.</summary>
        public EquippedKobura ToWorn()
        {
            var worn = new EquippedKobura
            {
                RINGS = RINGS,
                NAILS = NAILS,
                SPIKES = SPIKES,
                ARMORS = ARMORS,
                ASSET_EQUIPS_2_0 = ASSET_EQUIPS_2_0,
                STREAMING_TEXTURE_ASSET = STREAMING_TEXTURE_ASSET,
            };
            // A slot with an empty key leaves the default of the new EquippedKobura in place.
            foreach (var slot in OutfitSlot.All)
            {
                slot.Copy(this, worn);
            }

            return worn;
        }

        /// <summary>
        /// Runs before the JSON is read into the fields. A record without lookVersion therefore
        /// stays at 0 and OldLooks.Renew treats it as old, whereas an outfit made in code keeps
        /// NewestVersion.
        /// </summary>
        void IJsonOnDeserializing.OnDeserializing() => lookVersion = 0;

        public void DressPlayer(EquippedKobura worn)
        {
            var hers = Records.FromJson<EquippedKobura>(Records.ToJson(ToWorn()));
            // The player's own mermaid and flag slots stay as they are, in key and in colour.
            foreach (var slot in OutfitSlot.All.Where(static s => s.Name is not ("MERMAID" or "FLAG")))
            {
                slot.SetKey(worn, slot.Key(hers));
                slot.SetColor(worn, slot.ColorOf(hers));
            }

            (worn.RINGS, worn.NAILS, worn.SPIKES, worn.ARMORS, worn.dyes) = (hers.RINGS, hers.NAILS, hers.SPIKES, hers.ARMORS, hers.dyes);
            (worn.ASSET_EQUIPS_2_0, worn.STREAMING_TEXTURE_ASSET) = (hers.ASSET_EQUIPS_2_0, hers.STREAMING_TEXTURE_ASSET);
        }

        public void WearLike(EquippedKobura worn)
        {
            // Slots that hold nothing become empty keys. lookVersion isn't touched, so
            // OldLooks.Renew sets it after this call.
            foreach (var slot in OutfitSlot.All)
            {
                slot.Copy(worn, this);
            }

            var copy = Records.FromJson<EquippedKobura>(Records.ToJson(worn));
            (RINGS, NAILS, SPIKES, ARMORS) = (copy.RINGS, copy.NAILS, copy.SPIKES, copy.ARMORS);
            (ASSET_EQUIPS_2_0, STREAMING_TEXTURE_ASSET) = (copy.ASSET_EQUIPS_2_0, copy.STREAMING_TEXTURE_ASSET);
        }
    }

    /// <summary>A colour in parts from 0 to 1.</summary>
    public sealed class RGBColor
    {
        public float R, G, B;

        /// <summary>
        /// The other constructor suppresses the implicit one, and the new() of the colour fields
        /// needs this. It leaves 0, 0, 0.
        /// </summary>
        public RGBColor()
        {
        }

        public RGBColor(Color color)
        {
            var parts = color.ToVector();
            (R, G, B) = (parts.X, parts.Y, parts.Z);
        }

        public Color ToColor() => Color.FromParts(R, G, B);
    }
}
