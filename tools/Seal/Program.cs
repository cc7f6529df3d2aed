using Tarnel.Seal;

// Orvane.app ARCHIVE: seals a bundle for macOS, packs it, and reads the seal in the archive as a Mac will.
var (bundle, archive) = (args[0], args[1]);
BundleSeal.Close(bundle);
BundleArchive.Write(bundle, archive);
var problems = SealCheck.Read(archive);
foreach (var problem in problems) Console.Error.WriteLine($"{archive}: error: {problem}");
return problems.Count == 0 ? 0 : 1;
