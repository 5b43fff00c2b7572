System.Console.WriteLine("Keepshore");
