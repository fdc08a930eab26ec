/*
 * Holds one pet's catalogue entry; key "CAT" gives texture link "pets/CAT".
 */
namespace Kobura.Stage.Saves;

public sealed class JSONPet
{
    public string key = "", name = "", type = "", power = "", description = "";
    public int price;

    public string textureLink => "pets/" + key;
}
