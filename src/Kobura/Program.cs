Console.WriteLine("Kobura");
