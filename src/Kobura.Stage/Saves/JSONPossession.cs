using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed class JSONPossession : LastingRecord
{
    public List<string> miyanesNewPossession =
        ["UNIFORM_BLUE_RIBBON_RED", "UNIFORM_SUMMER_BLAZER_YELLOW_RED", "BLACK_SHOES", "LENSE_GREEN", "HAIR_GREEN", "FUR_TIGER_BRIGHT"];

    public List<string> miyanesNewPets = [];
    public List<string> miyanesNewPetsFollowing = [];

    /// <summary>Dragons that games before 2027 hadn't reported to the server yet.</summary>
    public List<string> earnedDragons = [];

    /// <summary>Dragon eggs that the player has found. Once all eggs of a colour are found, they leave the list.</summary>
    public List<string> eggsForNextVisit = [];

    public List<string> foundTools = [];

    public List<string> miyanesTakenPictures = [];

    public List<HashPic> miyanesTakenPicturesHash = [];

    /// <summary>Identifiers of the objects that the player has photographed.</summary>
    public List<string> miyanesTakenArchivedPictures = [];

    public void AddMissingPhotos(JSONPossession from)
    {
        miyanesTakenPicturesHash.AddRange(from.miyanesTakenPicturesHash.Where(p => !miyanesTakenPicturesHash.Exists(known => known.IMG_URL == p.IMG_URL)).ToArray());
        miyanesTakenPictures.AddRange(from.miyanesTakenPictures.Except(miyanesTakenPictures).ToArray());
    }

    public sealed class HashPic
    {
        public string IMG_URL = "", IMG_HASH = "";
    }
}
