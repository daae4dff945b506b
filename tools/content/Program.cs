using Tavoro.Content;

if (args is not [var content, var resources])
{
    Console.Error.WriteLine("usage: Tavoro.Content CONTENT-FOLDER RESOURCE-FOLDER");
    return 2;
}

using var build = new ContentBuild(content, resources);
return build.Finish();
