/*
 * Derives usable values from the profile fields: it parses texts, multiplies purchase counts by
 * their step and looks up settings and runes by name. The nested types hold list entries and the
 * token, which travels as two parts joined by a dot.
 */
using System.Globalization;
using Kobura.Engine;

namespace Kobura.Stage;

public sealed partial class BasicUser
{
    /// <summary>
    /// The first entry with the name wins. A stored 0 is returned as 0; the default applies only
    /// when no entry exists.
    /// </summary>
    public int getAISettingsValue(string name, int defaultValue) => aiSettings.Find(s => s.name == name)?.value ?? defaultValue;

    /// <summary>
    /// An empty or unreadable level counts as 0, so isLevelHighEnough is then false.
    /// </summary>
    public int getLevel() => int.TryParse(vw_level, CultureInfo.InvariantCulture, out int level) ? level : 0;

    public bool isLevelHighEnough() => getLevel() > 2;

    public bool isAdmin() => user_role == "Admin";

    /// <summary>
    /// Sorts the list itself, by character code, so capital letters come before small ones.
    /// </summary>
    public void sortItByName() => eggPets.Sort(static (a, b) => string.CompareOrdinal(a.pet_name, b.pet_name));

    public int vw_armorReal() => vw_armor * vw_armor_multi;

    /// <summary>
    /// With the default step of 3, five purchases give 15 percentage points.
    /// </summary>
    public int vw_critical_chance_real() => vw_critical_chance * vw_critical_chance_multi;

    public long vw_base_damage_real() => vw_base_damage * vw_base_damage_mutli;

    public long vw_critical_damage_real() => vw_critical_damage * vw_critical_damage_multi;

    /// <summary>"1" if the player owns the rune. Only for runes from number 7 on.</summary>
    internal string RuneFlag(int rune) =>
        typeof(BasicUser).GetField(rune <= 10 ? $"rune_{rune}" : $"rune{rune}")?.GetValue(this) as string ?? "";

    public sealed class AISettings
    {
        public string name = "";
        public int value;
        public string value_str = "";
    }

    public sealed class EggPet
    {
        public int id;
        public string asset_id = "", pet_name = "", pet_type = "", pet_status = "";
        public int pet_size, pet_selected;
        public string pet_slot = "";
    }

    public sealed class ZombieLife
    {
        public long id;
        public string name = "", display_name = "";
        public long life = 9999999;
        public int champion, damage = 4, weakness, speed;
        public long extra_life_per_level = 99999, extra_damage_per_level = 99999;
    }

    /// <summary>A token that signs remote calls.</summary>
    public sealed class CustomJWT
    {
        public string jwtData = "";
        public string jwtSignature = "";

        public static CustomJWT FromTransfer(string text)
        {
            // Parts after the second are dropped; without a dot the result is an empty token.
            string[] parts = text.Split('.');
            return parts.Length < 2 ? new CustomJWT() : new CustomJWT { jwtData = parts[0], jwtSignature = parts[1] };
        }

        public string ToTransfer() => jwtData + "." + jwtSignature;

        /// <summary>
        /// Gives null when jwtData isn't valid Base64, so callers must check the result.
        /// </summary>
        public JwtData? Read()
        {
            try
            {
                return Records.TryFromJson<JwtData>(AllStaticMemberVariable.Base64Decode(jwtData));
            }
            catch (FormatException)
            {
                return null;
            }
        }
    }
}
