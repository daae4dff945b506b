using Tavoro.Content;

if (args is not [var content, var resources, var code])
{
    Console.Error.WriteLine("usage: Tavoro.Content CONTENT-FOLDER RESOURCE-FOLDER CODE-FOLDER");
    return 2;
}

using var build = new ContentBuild(content, resources);
ArtBuild.Run(build);
TableBuild.Run(build, code);
LayoutBuild.Run(build, Tavoro.Engine.SpriteCatalog.Read(build.Resources));
LevelBuild.Run(build);
return build.Finish();
