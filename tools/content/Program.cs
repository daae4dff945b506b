using Tavoro.Content;

if (args is not ([_, _, _] or [_, _, _, "tables"]))
{
    Console.Error.WriteLine("usage: Tavoro.Content CONTENT-FOLDER RESOURCE-FOLDER CODE-FOLDER [tables]");
    return 2;
}

using var build = new ContentBuild(args[0], args[1]);
TableBuild.Run(build, args[2]);
// The run for all of the content follows, and tells every fault at once.
if (args.Length > 3) return 0;

ArtBuild.Run(build);
LayoutBuild.Run(build, Tavoro.Engine.SpriteCatalog.Read(build.Resources));
LevelBuild.Run(build);
return build.Finish();
