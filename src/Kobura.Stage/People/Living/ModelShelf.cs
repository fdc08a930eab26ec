/*
 * Gets a body from storage if a usable copy is there, and otherwise makes it and stores it for the
 * next time. A file holds the build mark, a SHA-256 hash and the compressed model, in this order.
 * PeopleWorkshop calls Body from its worker threads. Failures of storage that are caught here cost
 * only time, because the model is then made from the outfit.
 */
using System.IO.Compression;
using System.Security.Cryptography;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>Keeps finished bodies in the game's folder, so that later starts are fast.</summary>
internal static class ModelShelf
{
    private const string Folder = "people";

    private const int MostDyedModels = 200;

    /// <param name="storage">Null to store nothing.</param>
    public static BodyModel Body(Outfit outfit, PrivateStorage? storage, Log log)
    {
        if (storage is null)
        {
            return BodyModel.Make(outfit);
        }

        string file = $"{Folder}/{outfit.Key}.body";
        try
        {
            // Null from either call leads on to making the model without a warning; only damage
            // and failed reading are logged.
            if (storage.ReadBytes(file) is { } bytes && FromBytes(bytes) is { } kept)
            {
                return kept;
            }
        }
        catch (Exception e) when (e is IOException or InvalidDataException or ArgumentException or UnauthorizedAccessException)
        {
            log.Warn($"The kept model of {outfit.Key} is damaged and will be made anew");
        }

        var made = BodyModel.Make(outfit);
        try
        {
            storage.WriteBytes(file, ToBytes(made));
            // Only a newly stored dyed model starts the tidying; the predicate is true for names
            // that aren't dyed.
            if (Wardrobe.IsDyed(outfit.Key))
            {
                storage.KeepNewest(Folder, MostDyedModels, static f => !Wardrobe.IsDyed(f));
            }
        }
        catch (ObjectDisposedException)
        {
            // The game has ended meanwhile.
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The made model is still returned, so a full or locked disk doesn't stop the game.
            log.WarnOnce($"Models can't be kept: {e.Message}");
        }

        return made;
    }

    private static byte[] ToBytes(BodyModel model)
    {
        var packed = new MemoryStream();
        using (var writer = new BinaryWriter(new DeflateStream(packed, CompressionLevel.Fastest)))
        {
            ModelFile.Write(writer, model);
        }

        // Must come after the writer is disposed, because only then has the compressor written its
        // last bytes. ToArray still works on the closed stream.
        byte[] content = packed.ToArray();
        return [.. BuildMark(), .. SHA256.HashData(content), .. content];
    }

    /// <summary>Null if another build of the game wrote the model.</summary>
    private static BodyModel? FromBytes(byte[] bytes)
    {
        byte[] build = BuildMark();
        // Two module ids of 16 bytes and a hash of 32 make the content start at 64.
        int start = build.Length + SHA256.HashSizeInBytes;
        if (bytes.Length < start)
        {
            throw new InvalidDataException();
        }

        // Compared before the hash, so that a file from another build counts as outdated and not
        // as damaged.
        if (!bytes.AsSpan(0, build.Length).SequenceEqual(build))
        {
            return null;
        }

        if (!SHA256.HashData(bytes.AsSpan(start)).AsSpan().SequenceEqual(bytes.AsSpan(build.Length, SHA256.HashSizeInBytes)))
        {
            throw new InvalidDataException();
        }

        using var reader = new BinaryReader(new DeflateStream(new MemoryStream(bytes, start, bytes.Length - start), CompressionMode.Decompress));
        return ModelFile.Read(reader);
    }

    /// <summary>
    /// Takes in both the module that makes bodies and the one that defines Mesh, as a change in
    /// either can make old bytes unreadable.
    /// </summary>
    private static byte[] BuildMark() =>
        [.. typeof(ModelShelf).Module.ModuleVersionId.ToByteArray(), .. typeof(Mesh).Module.ModuleVersionId.ToByteArray()];
}
