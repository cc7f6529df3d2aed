using Tarnel.Content;
using Tarnel.Content.Bundles;
using Tarnel.Content.Figures;
using Tarnel.Content.Pictures;
using Tarnel.Content.Sounds;
using Tarnel.Content.Tables;

if (args is [Audition.Option, .. var cues])
    return Audition.Run(new ContentJob(ContentJob.FindRoot(Environment.CurrentDirectory)), cues);

// Compiles content/ into what the game reads, in artifacts/content/. Each step writes only what changed.
// Problems are printed as "file(line): error: what is wrong"; with any, the exit code is 1.
var job = new ContentJob(args.Length > 0 ? args[0] : ContentJob.FindRoot(Environment.CurrentDirectory));

IContentStep[] steps =
[
    new WhenChanged(new TableStep(), Source("master"), Source("text"), Source("pages"), Source("sounds"), job.Settings),
    new WhenChanged(new SoundStep(), Source("sounds")),
    new WhenChanged(new FighterStep(), Source("figures")),
    new PictureStep(),
    new IconStep(),
];
IContentStep[] last = [new Sweep(), new BundleStep()];
foreach (var step in steps.Concat(last)) step.Run(job);

foreach (var problem in job.Problems) Console.Error.WriteLine(problem);
Console.WriteLine($"content: {job.Written} files written, {job.Problems.Count} problems");
return job.Problems.Count == 0 ? 0 : 1;

string Source(string folder) => Path.Combine(job.Source, folder);
