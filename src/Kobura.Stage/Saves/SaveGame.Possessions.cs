/*
 * Keeps the lists of what the player owns, the identity cards and the photos, and saves after
 * changes. Most additions go through AddIfNew, which keeps keys unique and refuses the mark of an
 * empty slot. Photos have a list of names and a separate list of hashes, joined by name. After a
 * load with a chosen edition, FindPhotos adopts pictures on the disk that no save game lists.
 */
namespace Kobura.Stage.Saves;

public sealed partial class SaveGame
{
    private JSONPossession Possessions => newJSON.jsonPossession;

    public void addNewItemToMiyanesPossesion(string key) => AddIfNew(Possessions.miyanesNewPossession, key);

    public bool isItemInMiyanesPossesion(string key) => Possessions.miyanesNewPossession.Contains(key);

    public void addNewPetToMiyanesPossesion(string key) => AddIfNew(Possessions.miyanesNewPets, key);

    public bool isPetInMiyanesPossesion(string key) => Possessions.miyanesNewPets.Contains(key);

    public void addNewPetFollowingToMiyanesPossesion(string key) => AddIfNew(Possessions.miyanesNewPetsFollowing, key);

    /// <summary>
    /// Saves only if the pet was in the list.
    /// </summary>
    public void removeNewPetFollowingToMiyanesPossesion(string key)
    {
        if (Possessions.miyanesNewPetsFollowing.Remove(key))
        {
            autoSaveReturn();
        }
    }

    public void addIDCard(string name) => AddIfNew(newJSON.jsonStoryMode.storymodeScannedIdentityCards, name);

    public const string NoHash = "IMAGE_NOT_FOUND";

    /// <summary>All editions share the folder, but each lists its own photos.</summary>
    public const string PhotosFolder = "pictures";

    public void addTakenPictures(string name)
    {
        if (!Possessions.miyanesTakenPictures.Contains(name))
        {
            Possessions.miyanesTakenPictures.Add(name);
        }

        // Saves even if the name was already listed.
        autoSaveReturn();
    }

    public void addTakenPicturesHash(string name, string hash)
    {
        Possessions.miyanesTakenPicturesHash.Add(new() { IMG_URL = name, IMG_HASH = hash });
        autoSaveReturn();
    }

    /// <summary>
    /// Takes the earliest pair with this name, and gives NoHash if there is none.
    /// </summary>
    public string getHashFromImage(string name) =>
        Possessions.miyanesTakenPicturesHash.Find(p => p.IMG_URL == name)?.IMG_HASH ?? NoHash;

    /// <summary>
    /// Takes the name and its hashes out of the document but leaves the picture on the disk. If the
    /// picture stays in the folder, FindPhotos can list it again at a later load.
    /// </summary>
    public void deleteTakenPictures(string name)
    {
        Possessions.miyanesTakenPictures.Remove(name);
        Possessions.miyanesTakenPicturesHash.RemoveAll(p => p.IMG_URL == name);
        autoSaveReturn();
    }

    /// <summary>
    /// Empties the list that savenNewArchivePhoto fills, so the same archive photos can be rewarded
    /// again. The player's own photos in miyanesTakenPictures stay.
    /// </summary>
    public void resetTakenPictures()
    {
        Possessions.miyanesTakenArchivedPictures.Clear();
        autoSaveReturn();
    }

    /// <summary>
    /// Gives the player those photos on the disk that no edition lists. Such photos remain if the game is killed right after a photo, or if an older
    /// copy replaces a damaged document.
    /// </summary>
    private void FindPhotos()
    {
        var storage = GameState.Storage;
        var unknown = storage.Files(PhotosFolder, "*.png").Except(Possessions.miyanesTakenPictures).ToList();
        if (unknown.Count == 0)
        {
            return;
        }

        string own = getSaveGameFile();
        // The prefix leaves out this edition's own document along with its last good copy and its
        // replaced files. Replaced files of other editions don't count either, but their last good
        // copies do.
        foreach (string file in storage.Files("", "SaveGame*").Where(f => !f.StartsWith(own, StringComparison.Ordinal) && !f.Contains(ReplacedMark)))
        {
            if (storage.TryReadText(file) is not { } text)
            {
                // Another program has the file open. The next start tries again.
                return;
            }

            // A file that can't be parsed claims no photos, so the search goes on with the rest.
            unknown = [.. unknown.Except(SaveFile.Parse(text, FileKey)?.jsonPossession.miyanesTakenPictures ?? [])];
        }

        if (unknown.Count > 0)
        {
            // Oldest first by the time of writing, so that the adopted photos join the end of the
            // list in the order they were written.
            Possessions.miyanesTakenPictures.AddRange(unknown.OrderBy(static photo => File.GetLastWriteTimeUtc(GameState.Storage.FullPath($"{PhotosFolder}/{photo}"))));
            autoSaveReturn();
        }
    }

    /// <summary>
    /// Saves only when the list has changed, so repeated calls with an owned key cost no write.
    /// </summary>
    private void AddIfNew(List<string> list, string key)
    {
        if (key == EquippedKobura.Nothing)
        {
            World.Log.Warn($"\"{key}\" marks an empty slot and can't be owned");
        }
        else if (!list.Contains(key))
        {
            list.Add(key);
            autoSaveReturn();
        }
    }
}
