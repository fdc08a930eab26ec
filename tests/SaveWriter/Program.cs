using Kobura.Engine;
using Kobura.Stage.Saves;

// Writes a growing save game until a test kills the process.
using var storage = PrivateStorage.Open(args[0]);
var file = new SaveFile(storage, new Log(), "save.json", SaveGame.FileKey);
var document = file.Load() ?? new JSON();
while (true)
{
    document.jsonAI.rawTotal++;
    document.jsonPossession.miyanesNewPossession.Add("ITEM_" + document.jsonAI.rawTotal);
    file.Save(document);
    file.Flush();
    Console.WriteLine(document.jsonAI.rawTotal);
}
