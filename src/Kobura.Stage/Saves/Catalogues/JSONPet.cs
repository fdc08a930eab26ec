namespace Kobura.Stage.Saves;

/// <summary>A pet that players can buy; "pets/" and its key name its template.</summary>
public sealed class JSONPet
{
    public string key = "", name = "", type = "", power = "", description = "";
    public int price;

    public string textureLink => "pets/" + key;
}
